/** The arrow keys, Home and End lead along a text's tools, and through the open choices of one. */
export function walkTools(event: KeyboardEvent): void {
  const tool = event.target as HTMLElement;
  const list = tool.closest(".ql-expanded");
  const parts = list
    ? [...list.querySelectorAll<HTMLElement>(".ql-picker-item")]
    : [...tool.closest(".ql-toolbar")!.querySelectorAll<HTMLElement>("button, .ql-picker-label")];
  const steps: Record<string, number> = {
    // The editor runs from left to right in all languages.
    ArrowLeft: -1,
    ArrowRight: 1,
    Home: -Infinity,
    End: Infinity,
    ...(list && { ArrowUp: -1, ArrowDown: 1 }),
  };
  const step = steps[event.key];
  if (!step || event.altKey || event.ctrlKey || event.metaKey) return;
  event.preventDefault();
  // A tool stands before its own choices.
  const place = parts.indexOf(tool) + step;
  parts[Math.min(Math.max(place, 0), parts.length - 1)]?.focus();
}
