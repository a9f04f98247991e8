import { compareNumbers, compareText } from "../../core/support/texts/texts";
import { DisplayTransform } from "../../expressions/templates/DisplayTransform";
import { say } from "../../locales/say";
import type { FieldWidgetProps } from "./FieldWidgetProps";

export type ChoiceOption = {
  display: string;
  value: unknown;
  /** The class of a glyph before the text, where there is room for one. */
  icon?: string;
};

type ChoiceProps = Pick<FieldWidgetProps, "enum" | "opts" | "config" | "defaultValue">;

/** Reads choices and defaults the same way for every choice widget. */
export const SelectOptions = {
  getDefaultValue({ defaultValue }: ChoiceProps): unknown {
    return defaultValue ?? "";
  },

  getOptionsList(props: ChoiceProps): ChoiceOption[] {
    if (props.enum) return sorted(SelectOptions.toSelectArray(props.enum, props), props);
    if (Array.isArray(props.opts)) return SelectOptions.toSelectArray(props.opts, props);
    const choices = (props.opts as { enum?: unknown } | undefined)?.enum ?? [];
    return Array.isArray(choices) ? sorted(SelectOptions.toSelectArray(choices, props), props) : [];
  },

  transform(text: string | null | undefined, name?: string): string {
    if (!text) return `-- ${say("label.not-set", "Not set")} --`;
    return name ? String(DisplayTransform.transformDisplay(text, name) ?? "") : text;
  },

  toSelectArray<T>(list: T, { config }: ChoiceProps): T extends readonly unknown[] ? ChoiceOption[] : T {
    const choices = Array.isArray(list) ? list.map((choice) => toOption(choice, config?.transform)) : list;
    return choices as T extends readonly unknown[] ? ChoiceOption[] : T;
  },
};

function toOption(choice: unknown, transform?: string): ChoiceOption {
  if (Array.isArray(choice) && choice.length === 2) {
    return { display: SelectOptions.transform(choice[1], transform), value: choice[0] };
  }
  if (typeof choice === "object" && choice !== null) {
    const option = choice as ChoiceOption;
    // Admins may leave the values of their choices out. Null is one: it clears the field.
    return option.value === undefined ? { ...option, value: option.display } : option;
  }
  // Documents also hold plain numbers as choices.
  const text = choice == null ? "" : String(choice);
  return { display: SelectOptions.transform(text, transform), value: choice ?? "" };
}

function sorted(options: ChoiceOption[], { config }: ChoiceProps): ChoiceOption[] {
  if (config?.sort === false) return options;
  const order = (one: string, other: string) => compareNumbers(one, other) || compareText(one, other);
  return [...options].sort((a, b) => order(String(a.display), String(b.display)));
}
