import { useEffect, useState } from "react";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { useLatest } from "../../core/support/useLatest";
import { type AdminEntity, fetchEntities } from "./AdminEntity";

/** The server needs a moment until its lists know of a change. */
const settlingTime = 800;

/** All records of a page, as the server has them; they follow each change that is made through its service. */
export function useEntityList(model: AdminDataService) {
  const {
    data: stored,
    error,
    loading,
    retry,
  } = useLatest(() => fetchEntities(model), [model], { keep: true });
  // What is known ahead of the next answer: a record's new fields, or that it's gone.
  const [ahead, setAhead] = useState<{ of?: AdminEntity[]; records: Record<string, AdminEntity | "gone"> }>({
    records: {},
  });

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const leave = model.listen(() => {
      clearTimeout(timer);
      timer = setTimeout(retry, settlingTime);
    });
    return () => {
      clearTimeout(timer);
      leave();
    };
  }, [model, retry]);

  const show = (id: string, record: AdminEntity | "gone") =>
    setAhead((now) => ({ of: stored, records: { ...(now.of === stored && now.records), [id]: record } }));

  return {
    entities: stored && ahead.of === stored ? withKnown(stored, ahead.records) : stored,
    error,
    isLoading: loading,
    refresh: retry,
    show,
  };
}

function withKnown(stored: AdminEntity[], known: Record<string, AdminEntity | "gone">): AdminEntity[] {
  const listed = new Set(stored.map(({ id }) => id));
  const added = Object.values(known).filter((record) => record !== "gone" && !listed.has(record.id));
  return [...stored, ...(added as AdminEntity[])]
    .filter(({ id }) => known[id] !== "gone")
    .map((entity) => ({ ...entity, ...(known[entity.id] as AdminEntity | undefined) }));
}
