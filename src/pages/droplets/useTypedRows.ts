import { useMemo, useState, useSyncExternalStore } from "react";
import type { ChangingList } from "../../core/entities/useChangingList";
import { findAdded } from "../../core/saving/addOnce";
import { ensureGone } from "../../core/saving/ensure";
import { RecordGone, saveChanges } from "../../core/saving/saveChanges";
import { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import { newUuid } from "../../core/support/records/ids";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { type DropletEntry, DropletService } from "./DropletService";
import { type DropletColumn, type DropletText, dropletColumns, isSameText, textOf } from "./dropletRows";

/** A row in which somebody types. */
export type TypedRow = {
  /** The id of the stored row, or one of its own. */
  key: string;
  text: DropletText;
  /** What the stored row held when it was opened. */
  from?: DropletText;
  openedAt: number;
  /** It is no stored row yet. */
  isNew?: boolean;
  /** What was sent of a new row: perhaps only the answer got lost. */
  sent?: DropletText;
  /** The ids of the rows that there were before. Any of them can say the same. */
  before?: readonly string[];
};

const none: readonly TypedRow[] = [];
const isBlank = ({ text }: TypedRow) => isSameText(text, textOf());

/** The rows that are open for typing. They stay so until they are stored, also over a reload. */
export function useTypedRows(dropletId: string, name: string, rows: ChangingList<DropletEntry>) {
  const { work, service } = useMemo(
    () => ({
      work: new UnfinishedWork<readonly TypedRow[]>("record", `dropletEntries/${dropletId}`),
      service: Visit.now().of(DropletService.Instance),
    }),
    [dropletId],
  );
  const kept = useSyncExternalStore(work.listen, work.read)?.content ?? none;
  // Rows in which nobody has typed yet are nothing to keep.
  const [untouched, setUntouched] = useState(none);
  const typed = [...untouched.filter(({ key }) => !kept.some((row) => row.key === key)), ...kept].sort(
    (one, other) => other.openedAt - one.openedAt,
  );
  const [sending, setSending] = useState<readonly string[]>([]);
  const [failure, setFailure] = useState<Error>();

  const keep = (edit: (typed: readonly TypedRow[]) => readonly TypedRow[]) => {
    const next = edit(work.read()?.content ?? none);
    if (next.length > 0) work.keep(next, name);
    else work.drop();
  };
  const change = (row: TypedRow) => keep((now) => [...now.filter(({ key }) => key !== row.key), row]);
  const open = (row: Omit<TypedRow, "openedAt">) => {
    setUntouched((now) => [...now, { ...row, openedAt: Date.now() }]);
    return row.key;
  };
  const close = (closed: string) => {
    const others = (now: readonly TypedRow[]) => now.filter(({ key }) => key !== closed);
    setUntouched(others);
    keep(others);
  };

  const listRows = () => service.listDroplet(dropletId);

  /** Answers whether it is stored, or somebody goes back to typing. */
  async function store(row: TypedRow): Promise<boolean> {
    const { key, text, from = {}, isNew, sent, before = [] } = row;
    if (isNew) {
      const since = sent ? (await listRows()).filter(({ id }) => !before.includes(id)) : [];
      const [stored, other] = since.filter((each) => isSameText(textOf(each), sent!));
      return stored && !other ? store({ ...row, key: stored.id, from: sent, isNew: false }) : create(row);
    }
    try {
      const stored = await saveChanges<DropletEntry>(
        { changes: text, from },
        {
          visit: service.visit,
          read: () => findAdded(key, async () => (await listRows()).find(({ id }) => id === key)),
          write: (_changes, entry) => service.updateDropletEntry(entry),
          fields: dropletColumns.map(({ field, title }) => ({
            path: field,
            resource: title.id,
            title: title.defaultMessage,
          })),
        },
      );
      if (stored) rows.show(key, stored);
      return stored !== undefined;
    } catch (failure) {
      // A row that somebody else has deleted meanwhile comes back as a new one.
      if (failure instanceof RecordGone) return create(row);
      throw failure;
    }
  }

  async function create(row: TypedRow): Promise<true> {
    const { text } = row;
    const before = (await listRows()).map(({ id }) => id);
    change({ ...row, isNew: true, sent: text, before });
    const fields = Object.fromEntries(Object.entries(text).filter(([, value]) => value));
    const id = await service.saveDropletEntry(dropletId, fields);
    if (id) rows.show(id, { id, ...text });
    return true;
  }

  /** Runs a change of one row. Answers whether it is stored. */
  async function send(key: string, run: () => Promise<boolean>): Promise<boolean> {
    setFailure(undefined);
    setSending((now) => [...now, key]);
    try {
      return await run();
    } catch (reason) {
      Log.error(reason);
      setFailure(reason as Error);
      // Perhaps somebody else was faster, or only the answer got lost.
      rows.retry();
      return false;
    } finally {
      setSending((now) => now.filter((other) => other !== key));
    }
  }

  return {
    typed,
    sending,
    failure,
    dismissFailure: () => setFailure(undefined),
    /** Answers the key of a blank row. One that is there already makes room, so that the focus goes into the new one. */
    openNew: () => {
      const blank = typed.find((row) => row.isNew && isBlank(row));
      if (blank) close(blank.key);
      return open({ key: newUuid(), text: textOf(), isNew: true });
    },
    open: (entry: DropletEntry) => open({ key: entry.id, text: textOf(entry), from: textOf(entry) }),
    type: (row: TypedRow, field: DropletColumn, value: string) =>
      change({ ...row, text: { ...row.text, [field]: value } }),
    close,

    async save(row: TypedRow): Promise<void> {
      if (sending.includes(row.key)) return;
      if (await send(row.key, () => store(row))) close(row.key);
    },

    remove: (id: string) =>
      send(id, async () => {
        await ensureGone(
          () => service.deleteDropletEntry(id),
          async () => (await listRows()).some((row) => row.id === id),
        );
        rows.show(id, "gone");
        close(id);
        return true;
      }),
  };
}
