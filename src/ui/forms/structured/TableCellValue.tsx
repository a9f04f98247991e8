import { FormHelperText } from "@mui/material";
import { FormattedMessage } from "react-intl";
import FaIcon from "../../icons/FaIcon";
import { bareNameIn, lostNameIn, lostNameText, namesOf } from "../choice/pluck";
import { FieldKind } from "../FieldKind";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import { asWholeText } from "../text/asText";
import ColorDisplay from "./ColorDisplay";
import type { TableColumn } from "./fieldsOf";

export type TableCellProps = Pick<FieldWidgetProps, "document" | "place"> & {
  column: TableColumn;
  value: unknown;
};

/** What a cell holds: choices and colours as they look, and a mark at a name that nothing carries. */
export default function TableCellValue({ column, value, document, place }: TableCellProps) {
  const { kind, opts } = column;
  if (kind === FieldKind.COLOR && value) return <ColorDisplay value={value} />;
  const choices = kind === FieldKind.DROPDOWN ? SelectOptions.getOptionsList({ opts }) : [];
  const chosen = choices.find((choice) => choice.value === value);
  const names = namesOf({ opts, place });
  const lost =
    (kind === FieldKind.PLUCK && lostNameIn(value, document, names)) ||
    (kind === FieldKind.METRIC && bareNameIn(value, names));
  return (
    <>
      {chosen?.icon && <FaIcon icon={chosen.icon} className="me-2" />}
      {chosen?.display ?? asWholeText(value)}
      {lost && (
        <FormHelperText error>
          <FormattedMessage {...lostNameText} values={{ name: lost }} />
        </FormHelperText>
      )}
    </>
  );
}
