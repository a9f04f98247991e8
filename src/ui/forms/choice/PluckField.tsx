import { FormattedMessage } from "react-intl";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import FieldSelect from "./FieldSelect";
import { carriedNames, nameIn, namesOf } from "./pluck";
import { withStored } from "./withStored";

/** Names that stand elsewhere in the same document. One that nothing there carries is marked. */
export default function PluckField(props: FieldWidgetProps) {
  const { value, defaultValue, document, config } = props;
  const names = namesOf(props);
  const carried = carriedNames(document, names);
  const options = [...new Set(carried)]
    .sort((a, b) => (a < b ? -1 : a > b ? 1 : 0))
    .map((name) => ({ value: (names.before ?? "") + name, display: name }));
  const name = nameIn(value, names);
  const isLost = name !== undefined && !carried.includes(name);
  return (
    <FieldSelect
      {...props}
      value={value || defaultValue}
      options={withStored(options, value)}
      offersNone={config?.allowClear}
      fault={
        isLost && (
          <FormattedMessage
            id="field.lost-name"
            defaultMessage="Nothing here is called “{name}”."
            values={{ name }}
          />
        )
      }
    />
  );
}
