import { Refusal } from "../server/Refusal";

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

/** Fails only when it is still there: the answer may be all that got lost, or somebody else was faster. */
export async function ensureGone(send: Send, isThere: IsThere): Promise<void> {
  try {
    await send();
  } catch (failure) {
    if (await isThere().catch(() => true)) throw failure;
  }
}
