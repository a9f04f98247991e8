import { isAnswered, Refusal } from "../server/Refusal";
import { untilListed } from "../support/timing/lateLists";

type Send = () => Promise<unknown>;
type IsThere = () => Promise<boolean>;

/** For what can't be there twice, such as a membership. Fails only when it isn't there: the answer may be all that got lost. */
export async function ensureThere(send: Send, isThere: IsThere): Promise<void> {
  try {
    await send();
  } catch (failure) {
    if (failure instanceof Refusal || !(await isThere().catch(() => false))) throw failure;
  }
}

/**
 * Fails only when it is still there: the answer may be all that got lost, or somebody else was faster. After a lost
 * answer, a list can name it a little longer.
 */
export async function ensureGone(send: Send, isThere: IsThere): Promise<void> {
  try {
    await send();
  } catch (failure) {
    const look = () => isThere().catch(() => Promise.reject(failure));
    const isLeft = isAnswered(failure) ? look() : untilListed(look, (isThere) => !isThere);
    if (await isLeft) throw failure;
  }
}
