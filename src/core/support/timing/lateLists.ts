/**
 * How many milliseconds lists may be late, as README says it of the platform: where an entry or message is looked up that
 * was sent from here; wherever people wait for a change; and at worst, which nobody waits for.
 */
export const sentLag = 3000;
export const listLag = 5000;
export const worstLag = 30_000;

/** When to ask a list again that is mostly up to date at once. Each pause begins with the answer before it. */
export const listingPauses = [1000, 2000, 2000];

/** Asks until the answer is as expected, or any list would tell. Answers with what it heard last. */
export async function untilListed<Answer>(
  ask: () => Promise<Answer>,
  isExpected: (answer: Answer) => boolean,
): Promise<Answer> {
  for (const pause of listingPauses) {
    const answer = await ask();
    if (isExpected(answer)) return answer;
    await new Promise((resolve) => setTimeout(resolve, pause));
  }
  return ask();
}
