import { AppContext } from "../server/AppContext";
import { orgStarted } from "../server/sessionEvents";
import { dayOf } from "../support/dates/dates";
import { safeParse } from "../support/documents/safeParse";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { type UnfinishedKind, unfinishedKey } from "./UnfinishedKind";
import { UnfinishedStore } from "./UnfinishedStore";

type Older = { writtenAt?: number; edits?: object };

/** Later steps of a task join the earlier ones; anything else that is there already is newer. */
function take(kind: UnfinishedKind, id: string, content: unknown, writtenAt = Date.now()): void {
  const key = unfinishedKey(kind, id);
  const earlier = UnfinishedStore.Instance.read(key)?.content as object | undefined;
  if (earlier && kind !== "task") return;
  const whole = kind === "task" ? { ...(content as object), ...earlier } : content;
  UnfinishedStore.Instance.write(key, { content: whole, writtenAt });
}

const entries = (text: string) => Object.entries(safeParse<Record<string, Older>>(text, {}) ?? {});

/** Versions until 3.0 kept each kind under names and in forms of its own: what an update finds of it goes on here. */
const readers: Record<string, (text: string, rest: string) => void> = {
  "channelBuffer:": (text, channelId) => take("message", channelId, text),
  "comment:": (text, dispatchId) => take("comment", dispatchId, text),
  [`${StorageKeys.contentStatus}:`]: (text, rest) => {
    const [handle, schema, day] = rest.split(":");
    take("task", `${handle}:${day}`, { [schema!]: safeParse(text) });
  },
  editorDrafts: (text) => {
    for (const [key, { writtenAt, ...content }] of entries(text)) {
      const [_author, ...opening] = safeParse<unknown[]>(key, []) ?? [];
      take("dispatch", JSON.stringify(opening), content, writtenAt);
    }
  },
  scheduleEdits: (text) => {
    for (const [key, { writtenAt, edits }] of entries(text)) {
      const draft = { changes: edits, from: {}, faults: {} };
      take("schedule", key.slice(key.indexOf("/") + 1), draft, writtenAt);
    }
  },
};

/** Forms of pages kept their bare values, and no day. */
function takeForms(): void {
  const beginning = unfinishedKey("dispatch", "form ");
  for (const { key, content: values, writtenAt, name } of UnfinishedStore.Instance.list()) {
    if (!key.startsWith(beginning)) continue;
    const content = { values, day: dayOf(new Date(writtenAt)), usedAt: writtenAt };
    const id = `answer ${key.slice(beginning.length)} `;
    UnfinishedStore.Instance.write(unfinishedKey("dispatch", id), { content, writtenAt, name });
    UnfinishedStore.Instance.delete(key);
  }
}

function takeOlder(): void {
  takeForms();
  const store = LocalStore.Instance;
  for (const [beginning, read] of Object.entries(readers)) {
    for (const name of store.keysFrom(beginning, true)) {
      read(store.getOrgItem(name, ""), name.slice(beginning.length));
      store.removeOrgObject(name);
    }
  }
  UnfinishedStore.Instance.flush();
}

orgStarted.listen(takeOlder);
if (AppContext.userId && AppContext.orgId) takeOlder();
