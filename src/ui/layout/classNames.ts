/** Joins the style classes that are there. */
export function classNames(...classes: (string | false | null | undefined)[]): string | undefined {
  return classes.filter(Boolean).join(" ") || undefined;
}
