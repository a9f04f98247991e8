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
 * Whether a status says nothing about what was sent: it is that of a session that ended, of a server that is busy, or of
 * a gateway in its place.
 */
export const isPassing = (status: number): boolean => [401, 408, 425, 429, 502, 503, 504].includes(status);

/** Whether the server itself answered, if only that it failed: what was sent can't arrive later. */
export function isAnswered(failure: unknown): boolean {
  const status = (failure as { statusCode?: number } | undefined)?.statusCode;
  return status ? !isPassing(status) : failure instanceof Refusal;
}

/** Whether a status by itself is the server's no. */
export const meansNo = (status: number): boolean => status >= 400 && status < 500 && !isPassing(status);

/** Also a gateway can tell that what was sent is too long. */
const tooLong = 413;

/** Whether a gateway's page came in place of JSON, a word or a picture, whatever the status says. */
export const isPage = (text: string): boolean => /^\s*</.test(text);

/** What the server says with such a status. Any other page is that of a gateway, which knows nothing of what was sent. */
export function errorsIn(status: number, body: string): { message: string }[] | undefined {
  if (!meansNo(status)) return undefined;
  try {
    const { errors, error, result } = JSON.parse(body);
    if (errors?.length > 0) return errors;
    return error || result === false ? [{ message: String(error || "") }] : undefined;
  } catch {
    return status === tooLong ? [{ message: "" }] : undefined;
  }
}

/** Nothing may be shown as saved without this: rejects when the server says no to a mutation. */
export async function accepted<Reply extends { data?: unknown }>(sent: Promise<Reply>): Promise<Reply> {
  const reply = await sent;
  const answers = Object.values(reply.data ?? {});
  if (answers.length > 0 && !answers.some(isNo)) return reply;
  const reason = answers.map(complaintOf).find(Boolean);
  throw new Refusal(reason, reason ?? `Refused: ${JSON.stringify(reply.data)}`);
}

/** The server can refuse without an error: by `false`, or in a record that says so. Some answers are always empty. */
function isNo(answer: unknown): boolean {
  if (answer === null || typeof answer !== "object") return answer === false;
  const { result } = answer as { result?: unknown };
  return result === false || (result !== true && Boolean(complaintOf(answer)));
}

const complaintOf = (answer: { error?: string; errorMsg?: string } | null): string | undefined =>
  answer?.error || answer?.errorMsg || undefined;
