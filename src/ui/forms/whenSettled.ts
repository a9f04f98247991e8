const redField = '[aria-invalid="true"]:is(input, textarea), [aria-invalid="true"] [role="textbox"]';

/** Goes on with a form unless one of its fields is red: what stands there isn't stored, so it gets the focus instead. */
export function whenSettled(goOn: () => void): () => void {
  return () => {
    const form = document.activeElement?.closest('[role="dialog"], main') ?? document;
    const field = form.querySelector<HTMLElement>(redField);
    if (field) field.focus();
    else goOn();
  };
}
