/** The server understood an item and said no: to send it again as it is would not help. */
export class OutboxRefusal extends Error {}
