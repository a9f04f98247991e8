import { useMemo, useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { throttle } from "../../core/support/debounce";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/useLatest";
import { useStableCallback } from "../../core/support/useStableCallback";
import { notices } from "../../ui/components/notices";
import { type AdminEntity, fetchEntity } from "./AdminEntity";
import AdminModelView from "./AdminModelView";
import { EditedRecord } from "./EditedRecord";
import type { EntityPage } from "./EntityPage";
import { createEntity, deleteEntity } from "./entityChanges";
import { entityTree, pathTo, type TreeNode } from "./entityTree";
import ModelList from "./ModelList";
import { usePagePlace } from "./pagePlaces";
import type { RowListHandle } from "./RowList";
import { unsavedWork } from "./unsavedWork";
import { useEntityList } from "./useEntityList";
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
  const { entities } = list;
  const rows = useRef<RowListHandle>(null);
  const [isCreating, setCreating] = useState(false);

  // A bucket of a tree can be selected, too, and stands for no record.
  const selected = page.single ? AppContext.orgId : place.selected;
  const isRecord = page.single || !entities || entities.some(({ id }) => id === selected);
  const question = useLatest(
    async () => (selected && isRecord ? ((await fetchEntity(model, selected)) ?? null) : undefined),
    [model, selected, isRecord],
  );
  const { data: view } = question;
  const showSaved = useStableCallback((record: AdminEntity) => list.show(record.id, record));
  const record = useMemo(
    () => (view ? new EditedRecord(model, view, showSaved) : undefined),
    [model, view, showSaved],
  );
  const listed = entities?.find(({ id }) => id === selected);
  const name = String(record?.draft().record.name ?? listed?.name ?? "");

  const location = useMemo(
    () => (page.list?.tree && selected && entities ? pathTo(selected, entityTree(entities, page.list)) : []),
    [page, selected, entities],
  );

  const select = async (id: string, _node?: TreeNode) => {
    if (id !== place.selected && (await unsavedWork.mayLeave())) moveTo({ selected: id });
  };

  const createNow = useStableCallback(async () => {
    if (!(await unsavedWork.mayLeave())) return;
    setCreating(true);
    try {
      const parent = listed && { parent: listed.id };
      const id = await createEntity(model, { ...page.template, ...parent }, entities ?? []);
      if (id) list.show(id, { id, ...page.template, ...parent });
      moveTo({ selected: id, search: undefined, ...(id && { tab: "edit" }) });
    } catch (failure) {
      Log.error(failure);
      notices.show({
        id: "console.not-created",
        defaultMessage: "Nothing could be added. Please try again.",
      });
    }
    setCreating(false);
  });
  const create = useMemo(() => throttle(createNow, 3000), [createNow]);

  const destroy = async () => {
    if (!selected) return;
    await deleteEntity(model, selected);
    const next = rows.current?.neighbourOf(selected);
    moveTo({ selected: undefined, tab: undefined });
    list.show(selected, "gone");
    rows.current?.focus(next);
  };

  const state = () => {
    if (question.error) return "failed";
    if (record) return "ready";
    if (question.loading) return selected ? "loading" : "none";
    return view === null ? "gone" : "none";
  };

  const detail = (
    <AdminModelView
      page={page}
      model={model}
      record={record}
      name={name}
      state={state()}
      onRetry={question.retry}
      tab={place.tab}
      onTab={(tab) => moveTo({ tab })}
      location={location}
      destroy={destroy}
    />
  );
  if (page.single) return <div className="entity-page is-single">{detail}</div>;
  return (
    <div className="entity-page">
      <ModelList
        rows={rows}
        page={page}
        entities={entities}
        hasFailed={Boolean(list.error)}
        onRetry={list.refresh}
        place={place}
        onMove={moveTo}
        onSelect={select}
        onCreate={model.createString && create}
        isCreating={isCreating}
      />
      {detail}
    </div>
  );
}
