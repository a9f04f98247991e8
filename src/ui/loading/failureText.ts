import { Refusal } from "../../core/server/Refusal";
import { say } from "../../locales/say";

/** What people read of a failure. Where the server said no, its reason helps them, and trying again doesn't. */
export function failureText(
  failure: unknown,
  otherwise = say("error.saving", "There was a problem saving. Please try again."),
): string {
  if (!(failure instanceof Refusal)) return otherwise;
  return failure.reason ?? say("error.refused", "The server doesn't take it.");
}
