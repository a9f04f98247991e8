export type Settled<Values extends unknown[]> = { [Index in keyof Values]: Awaited<Values[Index]> };

/** Uses the values at once when all are known; otherwise the answer is pending until they are. */
export function whenSettled<Values extends unknown[], Answer>(
  values: [...Values],
  use: (...values: Settled<Values>) => Answer | Promise<Answer>,
): Answer | Promise<Answer> {
  for (const value of values) {
    if (value instanceof Promise) {
      const answer = Promise.all(values).then((settled) => use(...(settled as Settled<Values>)));
      // Whoever uses the answer meets its failure; the parser may drop it.
      answer.catch(() => {});
      return answer;
    }
  }
  return use(...(values as Settled<Values>));
}
