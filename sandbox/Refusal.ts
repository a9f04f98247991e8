/** An answer of "no" whose reason the client may read. Any other error is a fault of the sandbox. */
export class Refusal extends Error {}
