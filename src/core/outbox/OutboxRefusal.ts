import { accepted } from "../server/accepted";
import type { Reply } from "../server/GraphClient";
import { Log } from "../support/Log";

/** The server answered that it doesn't take an item: the line is not to blame, and nothing else has to wait for it. */
export class OutboxRefusal extends Error {
  constructor(
    message: string,
    /** What its author is told. */
    readonly reason?: string,
    /** No later moment changes that: only its author can go on. */
    readonly isFinal = false,
  ) {
    super(message);
  }
}

/** Answers of gateways in the server's place, and of sessions that ended: what was sent is not to blame. */
const passing = [401, 408, 429, 502, 503, 504];

/** A failed request as the outbox has to know it: as a refusal, where the server itself said no. */
export function asRefusal(failure: unknown): unknown {
  const { statusCode, errors } = (failure ?? {}) as { statusCode?: number; errors?: { message?: string }[] };
  const isAnswered = statusCode ? !passing.includes(statusCode) : errors !== undefined;
  // A server that fails has nothing to say to people.
  const reason = statusCode ? undefined : errors?.[0]?.message;
  return isAnswered ? new OutboxRefusal(Log.text(failure), reason) : failure;
}

/** Rejects unless the server did what the mutation asked for. */
export async function taken<Data extends object>(sent: Promise<Reply<Data>>): Promise<Reply<Data>> {
  const reply = await sent.catch((failure) => {
    throw asRefusal(failure);
  });
  if (!accepted(reply)) throw new OutboxRefusal(Log.text(reply));
  return reply;
}
