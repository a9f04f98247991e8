import ConditionalField from "../ConditionalField";
import { hidesOnly } from "../FieldConditional";
import FieldRows from "../FieldRows";
import type { FieldSpec } from "../FieldSpec";
import type { FieldWidgetProps } from "../FieldWidgetProps";

type ListEntryFieldsProps = Omit<FieldWidgetProps, "opts"> & {
  entry: unknown;
  form: readonly FieldSpec[];
};

/** The fields of one entry of a list. Each reports its whole path, that of the list included. */
export default function ListEntryFields(props: ListEntryFieldsProps) {
  const { field, entry, form, change, disabled, document, place, parentId } = props;
  return (
    <FieldRows sx={{ flex: 1, minWidth: 0, pt: 0.5 }}>
      {form.map((spec, index) => (
        <ConditionalField
          {...spec}
          key={index}
          className=""
          conditional={hidesOnly(spec.conditional)}
          within={field}
          value={entry}
          document={document}
          place={place}
          onChange={change}
          disabled={disabled}
          parentId={parentId}
        />
      ))}
    </FieldRows>
  );
}
