import { say } from "../../../locales/say";
import { FieldKind } from "../FieldKind";
import type { FieldConfig } from "../FieldSpec";
import { type ChoiceOption, SelectOptions } from "../SelectOptions";
import { asText } from "../text/asText";
import { isSame } from "./FieldSelect";

type Choices = { choices?: unknown; config?: FieldConfig };

const namers: Partial<Record<string, (value: unknown, described: Choices) => string | undefined>> = {
  [FieldKind.DROPDOWN]: nameInList,
  [FieldKind.RADIO]: nameInList,
  [FieldKind.RADIO_LIST]: nameInList,
  [FieldKind.CHECKBOX]: (value, described) =>
    Array.isArray(value)
      ? value.map((entry) => nameInList(entry, described) ?? asText(entry)).join(", ")
      : undefined,
  [FieldKind.MAP]: nameInRecord,
  [FieldKind.SELECT]: nameInRecord,
  [FieldKind.BOOLEAN]: (value) => (value ? say("field.true", "True") : say("field.false", "False")),
};

/** What a choice field calls a stored value; nothing where it doesn't offer that value. */
export function chosenText(kind: string, value: unknown, described: Choices): string | undefined {
  return Object.hasOwn(namers, kind) ? namers[kind]!(value, described) : undefined;
}

function nameInList(value: unknown, { choices, config }: Choices): string | undefined {
  const options: ChoiceOption[] = SelectOptions.getOptionsList({ opts: choices, config });
  return options.find((option) => isSame(option.value, value))?.display;
}

function nameInRecord(value: unknown, { choices }: Choices): string | undefined {
  const names = (choices ?? {}) as Record<string, unknown>;
  const key = asText(value);
  return Object.hasOwn(names, key) ? asText(names[key]) : undefined;
}
