import { useEffect, useMemo, useRef, useState } from "react";
import { Visit } from "../../core/server/Visit";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { throttle } from "../../core/support/timing/debounce";
import { notices } from "../../ui/notices/notices";
import AdminModelView from "./AdminModelView";
import type { EntityPage } from "./EntityPage";
import { createEntity, deleteEntity, maybeAdded } from "./entityChanges";
import { entityTree, pathTo } from "./entityTree";
import { listEntries } from "./listEntries";
import ModelList from "./ModelList";
import { usePagePlace } from "./pagePlaces";
import type { RowListHandle } from "./RowList";
import { unsavedWork } from "./unsavedWork";
import { useEntityList } from "./useEntityList";
import { useSelectedRecord } from "./useSelectedRecord";
import "./frame.css";

type Props = {
  page: EntityPage;
  /** The page's address, by which its place is remembered. */
  target: string;
};

/** A page of the console: the list of its records beside the selected one. */
export default function EntityScreen({ page, target }: Props) {
  const [model] = useState(() => new page.service());
  const [place, moveTo] = usePagePlace(target);
  const list = useEntityList(model);
  const lookAgain = useLookAgain(list);
  const { data: entities, show } = list;
  const { selected } = place;
  const shown = useSelectedRecord(model, selected, page, (record) => show(record.id, record));
  const [created, setCreated] = useState<string>();
  const isNew = selected !== undefined && selected === created;
  useEffect(() => {
    const view = shown.record?.view;
    if (view) page.onLoad?.(view);
    // The list knows a new one only later.
    if (view && view.id === created) show(view.id, view);
  }, [page, shown.record, created, show]);
  useEffect(() => {
    if (shown.isGone && selected) show(selected, "gone");
  }, [shown.isGone, selected, show]);
  const entries = useMemo(() => listEntries(entities ?? [], page.list), [entities, page]);
  const entry = entries.find(({ id }) => id === selected);
  const rows = useRef<RowListHandle>(null);

  const location = useMemo(
    () => (page.list?.tree && selected && entities ? pathTo(selected, entityTree(entities, page.list)) : []),
    [page, selected, entities],
  );

  const select = async (id?: string) => {
    if (id !== selected && (await unsavedWork.mayLeave())) moveTo({ selected: id });
  };

  /** Beside which record a new one is on its way. What is typed meanwhile isn't meant for that. */
  const [creating, setCreating] = useState<{ beside?: string }>();
  const isAwaited = creating !== undefined && creating.beside === selected;
  const open = useStableCallback((id?: string, beside?: string) => {
    // Otherwise somebody has gone on to another record.
    if (selected === beside) moveTo({ selected: id, search: undefined, tab: "edit" });
  });
  const createNow = useStableCallback(async (parent?: string) => {
    const here = Visit.now().of(model);
    if (!(await unsavedWork.mayLeave())) return;
    setCreating({ beside: selected });
    try {
      const id = await createEntity(here, { ...page.template, ...(parent && { parent }) });
      setCreated(id);
      open(id, selected);
      // Where the server doesn't say which one is new, only the list can show it.
      if (!id) lookAgain();
    } catch (failure) {
      notices.fail(failure, maybeAdded);
      lookAgain();
    }
    setCreating(undefined);
  });
  const create = useMemo(() => throttle(createNow, 3000), [createNow]);
  useEffect(() => create.cancel, [create]);

  const leave = useStableCallback((id: string) => {
    const next = rows.current?.neighbourOf(id);
    show(id, "gone");
    // Otherwise somebody has gone on to another record.
    if (selected !== id) return;
    moveTo({ selected: undefined, tab: undefined });
    rows.current?.focus(next);
  });
  const destroy = async () => {
    if (!selected) return;
    await deleteEntity(model, selected);
    // Nothing is left that the changes could be saved to.
    shown.record?.draft().discard();
    leave(selected);
  };

  return (
    <div className="entity-page">
      <ModelList
        page={page}
        list={list}
        entries={entries}
        place={place}
        onMove={moveTo}
        onSelect={select}
        onCreate={model.createString && create}
        // People type its name once they see it. Another one in its place would take half of that.
        isCreating={creating !== undefined || (isNew && shown.state === "loading")}
        rows={rows}
      />
      <AdminModelView
        {...(isAwaited ? { ...shown, state: "loading", record: undefined, draft: undefined } : shown)}
        page={page}
        model={model}
        name={isAwaited ? undefined : (entry?.name ?? shown.record?.view.name ?? undefined)}
        isNew={isNew}
        tab={place.tab}
        onTab={(tab) => moveTo({ tab })}
        onClose={() => select()}
        location={location}
        destroy={destroy}
      />
    </div>
  );
}
