/*
 * Shows the record of the app's org in the tabbed model view, with no list beside it. The record
 * is read through the page's service, and the tab in view is kept as the page's place under
 * `target`.
 */
import { useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import AdminModelView from "./AdminModelView";
import type { EntityPage } from "./EntityPage";
import { usePagePlace } from "./pagePlaces";
import { useSelectedRecord } from "./useSelectedRecord";
import "./frame.css";

/** A page of the console for one record that is always there: the org itself. */
export default function SingleRecordScreen({ page, target }: { page: EntityPage; target: string }) {
  // The initializer makes one service for as long as the screen is mounted. Built in the render
  // itself, it would be another object each time for the hook and the view.
  const [model] = useState(() => new page.service());
  const [{ tab }, moveTo] = usePagePlace(target);
  const selected = useSelectedRecord(model, AppContext.orgId, page);
  return (
    <div className="entity-page is-single">
      <AdminModelView
        {...selected}
        page={page}
        model={model}
        name={selected.record?.view.name ?? undefined}
        tab={tab}
        onTab={(next) => moveTo({ tab: next })}
      />
    </div>
  );
}
