import { hasSoftKeyboard } from "../../ui/focus/hasSoftKeyboard";

/** The unit beside an amount is chosen once, and no answer. */
const passed = ":disabled, [aria-hidden], [tabindex='-1'], .MuiToggleButton-root";
const controls = `.MuiSkeleton-root, :is(input, textarea, button, [tabindex='0']):not(${passed})`;
const texts = "textarea, input:is([type='text'], [inputmode]):not([role='combobox'])";
const written = 'textarea, input, [role="textbox"]';
/** What is known about somebody comes a moment later, and would stand before what they type then. */
const filledIn = "[data-ref]";
const covered = '[aria-hidden="true"], [hidden]';

/**
 * For the `ref` of a new entry's form: where it begins with an empty text, people type at once, as in a new post. Its
 * questions are answered from the top: a choice that stands first is not passed over, as it is on the way to a name.
 */
export function beginAtText(form: HTMLElement | null) {
  if (!form || hasSoftKeyboard()) return;
  const dialog = form.closest('[role="dialog"]');
  // Chosen in a menu, it waits until that is closed, and the directory after it. The button of these has the focus then.
  let wasCovered = false;
  const observer = new MutationObserver(() => begin());
  const begin = () => {
    if (form.closest(covered)) {
      wasCovered = true;
      return;
    }
    const first = form.querySelector<HTMLInputElement>(controls);
    // Fields load on first use.
    if (!first || first.matches(".MuiSkeleton-root")) return;
    observer.disconnect();
    const { activeElement } = document;
    const isElsewhere = wasCovered
      ? activeElement?.matches(written)
      : activeElement !== dialog && dialog?.contains(activeElement);
    if (isElsewhere || !first.matches(texts) || first.value || first.closest(filledIn)) return;
    first.focus({ preventScroll: true });
  };
  const attributeFilter = ["aria-hidden", "hidden"];
  observer.observe(document.body, { childList: true, subtree: true, attributeFilter });
  begin();
  return () => observer.disconnect();
}
