import { useUnfinished } from "../../core/unfinished/useUnfinished";
import type { Mention } from "./mentions";

/** A message that is being written, with those who were chosen for it. */
export type Draft = { text: string; people: readonly Mention[]; notifyAll: boolean };

const empty: Draft = { text: "", people: [], notifyAll: false };

/** The draft of a channel, the same wherever its author looks meanwhile. */
export function useDraft(channelId: string) {
  const { content, keep, drop } = useUnfinished<Draft | string>("message", channelId);
  // Earlier versions kept the text alone.
  const draft = typeof content === "string" ? { ...empty, text: content } : (content ?? empty);
  const change = (part: Partial<Draft>) => {
    const next = { ...draft, ...part };
    if (next.text) keep(next, next.text);
    else drop();
  };
  return { draft, change };
}
