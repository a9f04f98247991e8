import { useEffect, useState } from "react";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { type Latest, useLatest } from "../../core/support/useLatest";
import { type AdminEntity, fetchEntities } from "./AdminEntity";

/** The server needs a moment until its lists know of a change. */
const settlingTime = 800;

type Known = Record<string, AdminEntity | "gone">;

export type EntityList = Latest<readonly AdminEntity[]> & {
  /** Draws a record with new fields, or no more, ahead of the next answer. */
  show: (id: string, record: AdminEntity | "gone") => void;
};

/** All records of a page, as the server has them; they follow each change that is made through its service. */
export function useEntityList(model: AdminDataService): EntityList {
  const list = useLatest(() => fetchEntities(model), [model]);
  const { data: stored, retry } = list;
  const [ahead, setAhead] = useState<{ of?: AdminEntity[]; known: Known }>({ known: {} });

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

  return {
    ...list,
    data: stored && ahead.of === stored ? withKnown(stored, ahead.known) : stored,
    show: (id, record) =>
      setAhead((now) => ({ of: stored, known: { ...(now.of === stored && now.known), [id]: record } })),
  };
}

function withKnown(stored: AdminEntity[], known: Known): AdminEntity[] {
  const records = new Map(stored.map((entity) => [entity.id, entity]));
  for (const [id, record] of Object.entries(known)) {
    if (record === "gone") records.delete(id);
    else records.set(id, { ...records.get(id), ...record });
  }
  return [...records.values()];
}
