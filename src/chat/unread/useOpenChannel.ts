import { useEffect, useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { useStorePart } from "../../core/support/state/Store";
import { channelRecords } from "../channels/channelRecords";
import { UnreadCounter } from "./UnreadCounter";
import { useUnreadStats } from "./unreadStats";

/** Nobody has read a message that they only scrolled past. */
const glance = 500;

type Conversation = {
  /** The time of the newest message that was in view. */
  seenUntil?: number;
  /** Whether that message is the person's own, and still in view. */
  isAnswered: boolean;
  /** How often the newest messages were read. */
  readings: number;
};

/**
 * Keeps a channel read while somebody looks at it, and not the list of chats that lies over it. Where the server could
 * not be told, it is after the next reading of the conversation. Answers up to when the channel had been read before,
 * for as long as it is open.
 */
export function useOpenChannel(
  channelId: string,
  { seenUntil, isAnswered, readings }: Conversation,
  isCovered = false,
): number | undefined {
  const { isCounted } = useUnreadStats();
  const [found, setFound] = useState<{ readMark?: number }>();
  if (isCounted && !found) {
    const { unread, lastRead } = channelRecords.get(channelId) ?? {};
    setFound({ readMark: unread ? Date.parse(lastRead ?? "") || 0 : undefined });
  }
  const isFound = Boolean(found);
  /** Up to when the server was told. */
  const told = useRef<number>(undefined);
  /** The reading after which that failed. */
  const failed = useRef<number>(undefined);
  const isUnread = useStorePart(channelRecords, (records) => Boolean(records.get(channelId)?.unread));
  /** Whoever leaves has read it, also before anybody has counted what was unread. */
  const leave = useRef(() => {});
  useEffect(() => (isCovered ? undefined : () => leave.current()), [isCovered]);

  useEffect(() => {
    if (isCovered) return;
    UnreadCounter.Instance.freeze(channelId);
    return () => UnreadCounter.Instance.unfreeze();
  }, [channelId, isCovered]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    // Nobody sees what others write under the list.
    if (seenUntil === undefined || (isCovered && !isAnswered)) return;
    const { orgId } = AppContext;
    const tell = () => {
      if (told.current === seenUntil || !AppContext.userId) return;
      // What was deleted can still count as unread.
      if (!seenUntil && !channelRecords.get(channelId)?.unread) return;
      told.current = seenUntil;
      UnreadCounter.Instance.updateReadStatus(channelId, orgId, seenUntil || undefined).catch(() => {
        told.current = undefined;
        failed.current = readings;
      });
    };
    const markRead = () => {
      if (!document.hidden) tell();
    };
    leave.current = markRead;
    if (!isFound) return;
    if (isAnswered) {
      // Some servers count one's own messages, too. They are told once they have, or on leaving, not for each message.
      if (isUnread && failed.current !== readings) markRead();
      document.addEventListener("visibilitychange", tell);
      return () => document.removeEventListener("visibilitychange", tell);
    }
    let timer: ReturnType<typeof setTimeout>;
    // What came while nobody looked is read once they are back.
    const look = () => {
      clearTimeout(timer);
      timer = setTimeout(markRead, glance);
    };
    look();
    document.addEventListener("visibilitychange", look);
    return () => {
      clearTimeout(timer);
      document.removeEventListener("visibilitychange", look);
      markRead();
    };
  }, [channelId, isFound, seenUntil, isAnswered, isAnswered && isUnread, readings, isCovered]);

  return found?.readMark;
}
