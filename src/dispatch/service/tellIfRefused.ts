import { accepted } from "../../core/server/accepted";
import type { Reply } from "../../core/server/GraphClient";
import { Log } from "../../core/support/Log";
import { notices } from "../../ui/components/notices";

/** What was shown ahead of the answer has gone back by now; this says why. Answers whether the change was taken. */
export async function tellIfRefused(sent: Promise<unknown>): Promise<boolean> {
  try {
    const reply = await sent;
    // Some services answer with nothing once the change is taken.
    if (!reply || accepted(reply as Reply<object>)) return true;
    Log.error(`Refused: ${Log.text(reply)}`);
  } catch (failure) {
    Log.error(failure);
  }
  notices.show({
    id: "dispatch.not-saved",
    defaultMessage: "That could not be saved. Please try again.",
  });
  return false;
}
