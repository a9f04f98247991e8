/** The server answered that it doesn't take an item: the line is not to blame, and nothing else has to wait for it. */
export class OutboxRefusal extends Error {}
