import { useEffect, useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { channelRecords } from "../channels/channelRecords";
import { UnreadCounter } from "./UnreadCounter";
import { useUnreadStats } from "./unreadStats";

/** Nobody has read a message that they only scrolled past. */
const glance = 500;

/**
 * Keeps a channel read while somebody looks at it. `seenUntil` is the time of the newest message that was in view;
 * where the server could not be told, it is after the next reading of the conversation. Answers up to when the channel
 * had been read before, for as long as it is open.
 */
export function useOpenChannel(
  channelId: string,
  seenUntil: number | undefined,
  readings: number,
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
  /** Whoever leaves has read it, also before anybody has counted what was unread. */
  const leave = useRef(() => {});
  useEffect(() => () => leave.current(), []);

  useEffect(() => {
    UnreadCounter.Instance.freeze(channelId);
    return () => UnreadCounter.Instance.unfreeze();
  }, [channelId]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    if (seenUntil === undefined) return;
    const { orgId } = AppContext;
    const markRead = () => {
      if (told.current === seenUntil || document.hidden || !AppContext.userId) return;
      // What was deleted can still count as unread.
      if (!seenUntil && !channelRecords.get(channelId)?.unread) return;
      told.current = seenUntil;
      UnreadCounter.Instance.updateReadStatus(channelId, orgId, seenUntil || undefined).catch(() => {
        told.current = undefined;
      });
    };
    leave.current = markRead;
    if (!isFound) return;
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
  }, [channelId, isFound, seenUntil, readings]);

  return found?.readMark;
}
