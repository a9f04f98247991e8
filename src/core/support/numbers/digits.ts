export const justDigits = (text: string): string => text.replace(/\D/g, "");

export const padNumber = (number: number, width: number): string =>
  String(Math.round(number)).padStart(width, "0");

/** Whether the check digit of a card number fits. */
export function luhnCheck(text: string): boolean {
  if (/[^\d\s-]/.test(text)) return false;
  const sum = [...justDigits(text)].reverse().reduce((total, digit, index) => {
    const value = Number(digit) * (index % 2 === 0 ? 1 : 2);
    return total + (value > 9 ? value - 9 : value);
  }, 0);
  return sum % 10 === 0;
}
