import type { SyntheticEvent } from "react";
import { notices } from "../notices/notices";

/** A file that can't be stored says so, too, beside the button that takes it off. */
const redField =
  '[aria-invalid="true"]:is(input, textarea), [aria-invalid="true"] [role="textbox"], [data-upload="refused"]';
/** A step of the form that somebody has gone back from. */
const left = '[data-left="true"]';
const uploading = '[data-upload][aria-busy="true"]';
/** Several pages can stand side by side, each with a form of its own. */
const form = '[data-form], [role="dialog"], main';

type Pressed = Pick<SyntheticEvent | Event, "currentTarget">;

/** Whether a field there holds what isn't stored, or not yet. */
export const isUnsettled = (place: ParentNode) => place.querySelector(`${redField}, ${uploading}`) !== null;

/**
 * Goes on with a form unless one of its fields is red: what stands there isn't stored, so somebody is led to it instead.
 * Nor does a form leave while it still takes in a file.
 */
export function whenSettled(goOn: () => void): (event?: Pressed) => void {
  return (event) => {
    // Not every browser gives the focus to a button that was pressed.
    const pressed = event?.currentTarget instanceof Element ? event.currentTarget : document.activeElement;
    const fields = pressed?.closest(form) ?? document;
    const field = [...fields.querySelectorAll<HTMLElement>(redField)].find((one) => !one.closest(left));
    if (field) leadTo(field);
    else whenUploaded(goOn, fields);
  };
}

/** Goes on unless a field there still takes in a file, which would be lost with the field. */
export function whenUploaded(goOn: () => void, fields: ParentNode = document): void {
  if (fields.querySelector(uploading)) {
    notices.show({ id: "field.uploading", defaultMessage: "Please wait until the file is uploaded." });
  } else goOn();
}

/** Nobody can mend a field in a group that is folded away. */
function leadTo(field: HTMLElement): void {
  const group = field.closest(".MuiAccordion-root:not(.Mui-expanded)");
  if (!group) {
    field.focus();
    return;
  }
  group.querySelector<HTMLElement>('[aria-expanded="false"]')?.click();
  setTimeout(() => leadTo(field));
}
