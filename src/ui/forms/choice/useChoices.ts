import { useState } from "react";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { type ChoiceOption, SelectOptions } from "../SelectOptions";

/** The choices as they were when the widget was first shown, read again for every new `hash`. */
export function useChoices(
  props: FieldWidgetProps,
  first: (choices: ChoiceOption[]) => ChoiceOption[] = (choices) => choices,
): ChoiceOption[] {
  const { hash } = props;
  const [held, setHeld] = useState(() => ({ hash, choices: first(SelectOptions.getOptionsList(props)) }));
  if (hash === undefined || Object.is(hash, held.hash)) return held.choices;
  const choices = SelectOptions.getOptionsList(props);
  setHeld({ hash, choices });
  return choices;
}
