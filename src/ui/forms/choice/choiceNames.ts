import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { type ChoiceOption, SelectOptions } from "../SelectOptions";
import { asText } from "../text/asText";
import { isSame } from "./FieldSelect";

export function nameInList(value: unknown, field: FieldValueDisplayProps): string | undefined {
  const options: ChoiceOption[] = SelectOptions.getOptionsList({ opts: field.choices, config: field.config });
  return options.find((option) => isSame(option.value, value))?.display;
}

export function namesInList(values: unknown, field: FieldValueDisplayProps): string | undefined {
  if (!Array.isArray(values)) return undefined;
  return values.map((value) => nameInList(value, field) ?? asText(value)).join(", ");
}

export function nameInRecord(value: unknown, { choices }: FieldValueDisplayProps): string | undefined {
  const names = (choices ?? {}) as Record<string, unknown>;
  const key = asText(value);
  return Object.hasOwn(names, key) ? asText(names[key]) : undefined;
}
