const controls =
  ".MuiSkeleton-root, :is(input, textarea, button, [tabindex='0']):not(:disabled, [aria-hidden], [tabindex='-1'])";
const texts = "textarea, input:is([type='text'], [inputmode]):not([role='combobox'])";

/**
 * For the `ref` of a new entry's form: where it begins with an empty text, people type at once, as in a new post. A
 * choice that stands first is not passed over.
 */
export function beginAtText(form: HTMLElement | null) {
  if (!form) return;
  const observer = new MutationObserver(() => begin());
  const begin = () => {
    const first = form.querySelector<HTMLInputElement>(controls);
    // Fields load on first use.
    if (!first || first.matches(".MuiSkeleton-root")) return;
    observer.disconnect();
    const dialog = form.closest('[role="dialog"]');
    const { activeElement } = document;
    const isElsewhere = activeElement !== dialog && dialog?.contains(activeElement);
    if (isElsewhere || form.closest('[aria-hidden="true"]') || !first.matches(texts) || first.value) return;
    first.focus({ preventScroll: true });
  };
  observer.observe(form, { childList: true, subtree: true });
  begin();
  return () => observer.disconnect();
}
