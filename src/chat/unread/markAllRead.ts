/*
 * Sends one read mark per channel through `aFewAtATime` and hands the joint promise to the
 * counter, which sets the channels' unread numbers to 0 and orders a new count once it settles.
 */
import { ensureGone } from "../../core/saving/ensure";
import { AppContext } from "../../core/server/AppContext";
import { aFewAtATime } from "../../core/support/timing/aFewAtATime";
import { ReadPositionService } from "./ReadPositionService";
import { UnreadCounter } from "./UnreadCounter";
import { UnreadLists } from "./UnreadLists";

/** Marks any number of channels read. The lists change once. */
export function markAllRead(channelIds: readonly string[]): Promise<void> {
  // Taken once, so that marks sent later still go to the org of the call.
  const { orgId } = AppContext;
  const answers = aFewAtATime(channelIds, (id) =>
    ensureGone(
      () => ReadPositionService.Instance.updateReadPosition(id, orgId),
      async () => (await UnreadLists.Instance.ofOrg(orgId))!.some((unread) => unread.id === id),
    ),
  );
  return UnreadCounter.Instance.keepRead(channelIds, answers);
}
