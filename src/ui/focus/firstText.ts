const texts = "input:not([type=file], [type=checkbox], [type=radio]), textarea";

/**
 * Where people go on typing: the name of a new entry, the next search. While that field is still loading, the one after
 * it isn't meant.
 */
export function firstText(place?: ParentNode | null): HTMLElement | undefined {
  const field = place?.querySelector<HTMLElement>(`:is(${texts}, .MuiSkeleton-root):not([aria-hidden])`);
  if (!field?.matches(texts)) return;
  // What stands there is an example, or was meant for the last one.
  if (field instanceof HTMLInputElement) field.select();
  return field;
}
