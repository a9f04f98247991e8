/** The server's "no": it understood what it was asked for, and has not done it. */
export class Refusal extends Error {
  constructor(
    /** Why, in the server's own words for people, where it says so. */
    readonly reason?: string,
    message = reason ?? "Refused",
  ) {
    super(message);
  }
}

/** What else can fail has no words for people to read. */
export const refusalReason = (failure: unknown): string | undefined =>
  failure instanceof Refusal ? failure.reason : undefined;

/**
 * Rejects unless the server did what a mutation asked for. It can refuse without an error: by `result: false`, or by a
 * plain value that is false or missing. Nothing may be shown as saved without this.
 */
export async function accepted<Reply extends { data?: unknown }>(sent: Promise<Reply>): Promise<Reply> {
  const reply = await sent;
  const answers = Object.entries(reply.data ?? {}).flatMap(([field, answer]) =>
    field === "__typename" ? [] : [answer],
  );
  if (answers.length > 0 && answers.every(isYes)) return reply;
  const reason = answers.map((answer) => answer?.error ?? answer?.errorMsg).find(Boolean);
  throw new Refusal(reason, reason ?? `Refused: ${JSON.stringify(reply.data)}`);
}

function isYes(answer: unknown): boolean {
  if (answer === null || typeof answer !== "object") return Boolean(answer);
  return "result" in answer ? answer.result === true : true;
}
