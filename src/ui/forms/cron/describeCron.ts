import cronstrue from "cronstrue";

/** A schedule such as "0 8 * * 1" in words; nothing for one that can't be read. */
export function describeCron(expression: string): string | undefined {
  try {
    return cronstrue.toString(expression);
  } catch {
    return undefined;
  }
}
