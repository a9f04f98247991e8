type Answer = { data?: unknown } | Error | null | undefined;

/**
 * Whether the server did what a mutation asked for. It can refuse without an error: by `result: false`, or by
 * a plain value that is false or missing. Nothing may be shown as saved without this.
 */
export function accepted(reply: Answer): boolean {
  if (reply instanceof Error) return false;
  const answers = Object.entries(reply?.data ?? {}).filter(([field]) => field !== "__typename");
  return answers.length > 0 && answers.every(([, answer]) => isYes(answer));
}

function isYes(answer: unknown): boolean {
  if (answer === null || typeof answer !== "object") return Boolean(answer);
  return "result" in answer ? answer.result === true : true;
}

/** A change on its way to the server. */
export type Sent = Promise<{ data?: unknown } | Error>;

/** For callers that know success and failure only: what the server refuses is a failure. */
export async function acceptedOrThrow(sent: Sent): Promise<void> {
  const reply = await sent;
  if (reply instanceof Error) throw reply;
  if (!accepted(reply)) throw refusal(reply);
}

/** The server's "no". */
export class Refusal extends Error {
  constructor(
    /** Why, where the server says so. */
    readonly reason: string | undefined,
    answer: unknown,
  ) {
    super(reason ?? `Refused: ${JSON.stringify(answer)}`);
  }
}

export function refusal({ data }: { data?: unknown }): Refusal {
  const answers: { error?: string | null }[] = Object.values(data ?? {});
  return new Refusal(answers.find((answer) => answer?.error)?.error ?? undefined, data);
}

/** The server's own words about a change that it refused. What else can fail has none for people to read. */
export function refusalReason(failure: unknown): string | undefined {
  if (failure instanceof Refusal) return failure.reason;
  return (failure as { errors?: readonly { message?: string }[] } | undefined)?.errors?.[0]?.message;
}
