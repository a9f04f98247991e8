/** Whether nothing was entered. 0 and false are answers. */
export function isMissing(value: unknown): value is undefined | null | "" {
  return value === undefined || value === null || value === "";
}
