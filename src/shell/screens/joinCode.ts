import { plainDigits } from "../../core/support/numbers/plainDigits";

/** Join codes are capital letters and digits, however people type them. */
export const normalizeJoinCode = (typed: string): string =>
  plainDigits(typed)
    .normalize("NFD")
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, "");
