import { traits } from "./traits";

/** An answer of "no" whose reason the client may read. Any other error is a fault of the sandbox. */
export class Refusal extends Error {}

/** Two things are linked once; to link them again changes nothing, and is refused by some. */
export function checkLink(isThere: boolean): void {
  if (isThere && traits.has("linked")) throw new Refusal("This is linked already");
}

/** The request carries no session, or one that has ended. */
export class SignInFirst extends Refusal {
  constructor() {
    super("Sign in first");
  }
}
