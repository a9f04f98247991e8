import { type KeptItem, Outbox } from "../outbox/Outbox";
import type { OutboxKind } from "../outbox/OutboxItem";
import { wordsOf } from "../support/texts/texts";
import type { UnfinishedKind } from "./UnfinishedKind";
import { UnfinishedStore } from "./UnfinishedStore";
import "./olderDrafts";

export type LostWork = {
  id: string;
  kind: UnfinishedKind | "action";
  /** Its beginning, or its name. */
  text?: string;
  writtenAt: number;
};

const kinds: Record<OutboxKind, LostWork["kind"]> = {
  chat: "message",
  comment: "comment",
  dispatch: "dispatch",
  deletion: "record",
  action: "action",
  favorite: "record",
  appointment: "dispatch",
};

/** All that is on this device alone, and goes when its author signs out: what they began, and what is not sent yet. */
export async function findLostWork(): Promise<LostWork[]> {
  const waiting = (await Outbox.Instance.listWaiting())
    // Earlier versions also sent purchases so, which their own journal keeps.
    .filter(({ kind }) => kind in kinds)
    .map((item) => ({
      id: item.id,
      kind: kinds[item.kind],
      text: textOf(item),
      writtenAt: item.writtenAt,
    }));
  const begun = UnfinishedStore.Instance.list().map(({ key, name, content, writtenAt }) => ({
    id: key,
    kind: key.split("/")[2] as UnfinishedKind,
    text: name || (typeof content === "string" ? content : undefined),
    writtenAt,
  }));
  return [...waiting, ...begun].sort((one, other) => other.writtenAt - one.writtenAt);
}

function textOf({ content, files }: KeptItem): string | undefined {
  const { text, body, name } = content as { text?: string; body?: unknown; name?: string };
  return text || (typeof body === "string" && wordsOf(body)) || files[0]?.name || name;
}
