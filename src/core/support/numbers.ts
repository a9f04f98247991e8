import numeral from "numeral";

// Number patterns of stored documents ("0,0.00") mean the same in every language.
numeral.locale("en");

export function formatNumber(value: number, pattern: string): string {
  return numeral(value).format(pattern);
}

export { numeral };
