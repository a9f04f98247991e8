import { Refusal } from "./Refusal";

/** Refuses a text that could not be read again. An empty one is no document. */
export function checkJson(text: string | null | undefined, refusal: string): void {
  try {
    if (text) JSON.parse(text);
  } catch {
    throw new Refusal(refusal);
  }
}
