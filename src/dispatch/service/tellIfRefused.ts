import { notices } from "../../ui/notices/notices";

/** What was shown ahead of the answer has gone back by now; this says why. Answers whether the change was taken. */
export async function tellIfRefused(sent: Promise<unknown>): Promise<boolean> {
  try {
    await sent;
    return true;
  } catch (failure) {
    notices.fail(failure, {
      id: "dispatch.not-saved",
      defaultMessage: "That could not be saved. Please try again.",
    });
    return false;
  }
}
