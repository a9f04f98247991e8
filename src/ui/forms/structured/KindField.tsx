import ConditionalField from "../ConditionalField";
import FieldSelect from "../choice/FieldSelect";
import { withStored } from "../choice/withStored";
import { hidesOnly } from "../FieldConditional";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import { useFieldLabel } from "../useFieldLabel";
import { asKind, type KindChoice } from "./entryKinds";
import { kindOf } from "./fieldsOf";

/** What an entry is, and the fields of that kind beside or below the choice. Its value is the whole entry. */
export default function KindField(props: FieldWidgetProps) {
  const { field, value: entry, config, change, document, place, disabled, parentId } = props;
  const choice = props.opts as KindChoice;
  const labelOf = useFieldLabel();
  const chosen = kindOf(entry, choice);
  const options = Object.entries(choice.kinds).map(([value, kind]) => ({
    value,
    display: labelOf(kind) ?? value,
  }));
  return (
    <>
      <FieldSelect
        {...props}
        value={chosen}
        options={withStored(options, chosen)}
        fault={!chosen && config?.needed}
        change={(_, value) => change(field, asKind(entry ?? {}, choice, asText(value)))}
      />
      {choice.kinds[chosen]?.form.map((spec, index) => (
        <ConditionalField
          {...spec}
          key={`${chosen} ${index}`}
          className=""
          conditional={hidesOnly(spec.conditional)}
          within={field === "." ? undefined : field}
          value={entry}
          document={document}
          place={place}
          onChange={change}
          disabled={disabled}
          parentId={parentId}
        />
      ))}
    </>
  );
}
