import { AppContext } from "../server/AppContext";
import { orgStarted } from "../server/sessionEvents";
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

function takeOlder(): void {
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
