import { isAnswered, Refusal, refusalReason } from "../server/Refusal";
import { Log } from "../support/Log";

/** The server answered that it doesn't take an item: the line is not to blame, and nothing else has to wait for it. */
export class OutboxRefusal extends Refusal {
  constructor(
    message: string,
    /** What its author is told. */
    reason?: string,
    /** No later moment changes that: only its author can go on. */
    readonly isFinal = false,
  ) {
    super(reason, message);
  }
}

/**
 * What an attempt asks for. It fails as the outbox has to know it: as a refusal, where the server itself said no. That can
 * be its last word, unless the server merely failed.
 */
export async function taken<Answer>(sent: Promise<Answer>, { isLastWord = false } = {}): Promise<Answer> {
  try {
    return await sent;
  } catch (failure) {
    if (failure instanceof OutboxRefusal) throw failure;
    if (!isAnswered(failure)) throw failure;
    const isFinal = isLastWord && failure instanceof Refusal;
    throw new OutboxRefusal(Log.text(failure), refusalReason(failure), isFinal);
  }
}
