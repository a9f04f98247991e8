import { notices } from "./notices";

/** What was shown ahead of the answer has gone back by now; this says why. */
export const tellUnsaved = (failure: unknown): void =>
  notices.fail(failure, {
    id: "error.saving",
    defaultMessage: "There was a problem saving. Please try again.",
  });
