import { isRecord } from "../../../core/support/documents/isRecord";
import { getPath, setPath } from "../../../core/support/documents/paths";
import { safeParse } from "../../../core/support/documents/safeParse";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import DropdownField from "./DropdownField";

type Settings = FieldWidgetProps["config"];

/** The chosen value, or what holds without one. */
export const valueWithin = (text: unknown, config: Settings): unknown =>
  getPath(safeParse(asText(text)), asText(config?.within)) ?? config?.unset;

/** Chooses one value of a document that is stored as a text. */
export default function DocumentChoiceField(props: FieldWidgetProps) {
  const { field, value, config, change } = props;
  const document = safeParse(asText(value) || "{}");
  if (!isRecord(document)) return null;
  return (
    <DropdownField
      {...props}
      value={valueWithin(value, config)}
      change={(_, chosen) => change(field, JSON.stringify(setPath(document, asText(config?.within), chosen)))}
    />
  );
}
