import { sameEntries } from "../../core/support/documents/sameEntries";
import { Store, useStore } from "../../core/support/state/Store";
import { ChannelKind } from "../channels/ChannelKind";
import { channelRecords } from "../channels/channelRecords";
import type { GlobalUnreadEntry } from "./UnreadLists";

type Answers = {
  /** Whether the unread messages of the org's channels are in their records. */
  isCounted: boolean;
  /** Whether the server has said yet what is unread in all orgs. */
  isKnown: boolean;
  globalList: readonly GlobalUnreadEntry[];
  inboxStart: number;
  /** Missing until the server has said it. */
  inboxActive?: number;
};

/** How much is unread: in all orgs of the person, and in their workflow inbox. Each channel's record has its own. */
type UnreadStats = Answers & {
  /** In the person's own channel of the org. */
  selfCount: number;
  globalCount: number;
  /** What waits anywhere, less the own channel, with the new inbox entries. */
  unified: number;
};

const nothing: Answers = { isCounted: false, isKnown: false, globalList: [], inboxStart: 0 };

/** What the server said last. */
let answers = nothing;

function count(): UnreadStats {
  // What was read a moment ago is known here first.
  const isRead = ({ id }: GlobalUnreadEntry) => channelRecords.get(id)?.unread === 0;
  const { globalList: known } = answers;
  const globalList = known.some(isRead) ? known.filter((entry) => !isRead(entry)) : known;
  const globalCount = globalList.reduce((total, entry) => total + (entry.count ?? 0), 0);
  const own = [...channelRecords.state.values()].find(({ kind }) => kind === ChannelKind.Self);
  const selfCount = own?.unread ?? 0;
  return {
    ...answers,
    globalList,
    globalCount,
    selfCount,
    unified: globalCount - selfCount + answers.inboxStart,
  };
}

const stats = new Store(count());

/** Most changes of a chat leave the numbers as they are. */
function recount(): void {
  const next = count();
  if (!sameEntries(stats.state, next)) stats.set(next);
}
channelRecords.listen(recount);

export const unreadStats = {
  get current(): UnreadStats {
    return stats.state;
  },

  listen: stats.listen,

  change(part: Partial<Answers>): void {
    answers = { ...answers, ...part };
    recount();
  },

  clear(): void {
    unreadStats.change(nothing);
  },
};

/** The numbers for badges, drawn again when they change. */
export function useUnreadStats(): UnreadStats {
  return useStore(stats);
}
