import type { ChoiceOption } from "../SelectOptions";
import { isSame } from "./FieldSelect";

/** A stored value that is no longer offered stays visible until somebody chooses another. */
export function withStored(choices: ChoiceOption[], value: unknown): ChoiceOption[] {
  if (!value || choices.some((choice) => isSame(choice.value, value))) return choices;
  const text = String(value);
  const areIcons = choices.some(({ icon }) => icon);
  return [...choices, { display: text, value, icon: areIcons ? text : undefined }];
}
