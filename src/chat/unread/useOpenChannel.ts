import { useEffect, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { UnreadCounter } from "./UnreadCounter";
import { useUnreadStats } from "./unreadStats";

/** Nobody has read a message that they only scrolled past. */
const glance = 500;

/**
 * Keeps a channel read while somebody looks at it. `newest` names the newest message of others. Answers up to when
 * the channel had been read before, for as long as it is open.
 */
export function useOpenChannel(channelId: string, newest?: string): number | undefined {
  const { readMarks } = useUnreadStats();
  const [found, setFound] = useState<{ channelId: string; readMark?: number }>();
  const isFound = found?.channelId === channelId;
  if (readMarks && !isFound) setFound({ channelId, readMark: readMarks[channelId] });

  useEffect(() => {
    const { orgId } = AppContext;
    const counter = UnreadCounter.Instance;
    counter.freeze(channelId);
    return () => {
      counter.unfreeze();
      if (AppContext.userId) counter.updateReadStatus(channelId, orgId);
    };
  }, [channelId]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new message is read anew
  useEffect(() => {
    if (!isFound) return;
    const markRead = () => {
      if (!document.hidden) UnreadCounter.Instance.updateReadStatus(channelId);
    };
    const timer = setTimeout(markRead, glance);
    document.addEventListener("visibilitychange", markRead);
    return () => {
      clearTimeout(timer);
      document.removeEventListener("visibilitychange", markRead);
    };
  }, [channelId, isFound, newest]);

  return isFound ? found.readMark : undefined;
}
