/** An answer of "no" whose reason the client may read. Any other error is a fault of the sandbox. */
export class Refusal extends Error {}

/** The request carries no session, or one that has ended. */
export class SignInFirst extends Refusal {
  constructor() {
    super("Sign in first");
  }
}
