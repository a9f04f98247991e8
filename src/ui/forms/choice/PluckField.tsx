import { FormattedMessage } from "react-intl";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import FieldSelect from "./FieldSelect";
import { lostNameIn, lostNameText, nameChoices, namesOf } from "./pluck";
import { withStored } from "./withStored";

/** Names that stand elsewhere in the same document. One that nothing there carries is marked. */
export default function PluckField(props: FieldWidgetProps) {
  const { value, defaultValue, document, config } = props;
  const names = namesOf(props);
  const lost = lostNameIn(value, document, names);
  const choices = nameChoices(document, names);
  return (
    <FieldSelect
      {...props}
      value={value || defaultValue}
      options={withStored(choices, value)}
      offersNone={config?.allowClear}
      fault={lost ? <FormattedMessage {...lostNameText} values={{ name: lost }} /> : !value && config?.needed}
    />
  );
}
