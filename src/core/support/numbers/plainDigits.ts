/** Full-width signs and the digits of other scripts, as machines write them. */
export const plainDigits = (typed: string): string =>
  typed
    .replace(/[！-～]/g, (wide) => String.fromCharCode(wide.charCodeAt(0) - 0xfee0))
    .replace(/[٠-٩۰-۹๐-๙]/g, (digit) => String(digit.charCodeAt(0) & 15));

/** The digits of a code, however somebody types or pastes it. */
export const digitsOf = (typed: string): string => plainDigits(typed).replace(/\D/g, "");
