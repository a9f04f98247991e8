/** Full-width signs and the digits of other scripts, as machines write them. */
export const plainDigits = (typed: string): string =>
  typed
    .replace(/[！-～]/g, (wide) => String.fromCharCode(wide.charCodeAt(0) - 0xfee0))
    .replace(/[^\P{Nd}0-9]/gu, digitValue);

/** Each script has its ten digits in a row, which begins with a code that ends in 0 or 6. */
function digitValue(digit: string): string {
  const code = digit.codePointAt(0)!;
  const place = code % 16;
  return String(/\p{Nd}/u.test(String.fromCodePoint(code - place)) ? place : place - 6);
}

/** The digits of a code, however somebody types or pastes it. */
export const digitsOf = (typed: string): string => plainDigits(typed).replace(/\D/g, "");
