import { IconButton, TableCell, TableRow } from "@mui/material";
import { useEffect, useState } from "react";
import { flushSync } from "react-dom";
import { useIntl } from "react-intl";
import { getPath, setPath } from "../../../core/support/documents/paths";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import FaIcon from "../../icons/FaIcon";
import { isComposing } from "../../keyboard/isComposing";
import { isSaveKey } from "../../keyboard/saveByKey";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { TableColumn } from "./fieldsOf";
import TableCellInput from "./TableCellInput";
import TableCellValue from "./TableCellValue";

export type Row = Record<string, unknown>;

type TableFieldRowProps = Pick<FieldWidgetProps, "document" | "place"> & {
  id: string;
  row: Row;
  columns: TableColumn[];
  disabled?: boolean;
  isEdited: boolean;
  onEdit: () => void;
  /** Gets the new row, or nothing when it stays as it was. */
  onDone: (row?: Row) => void;
  /** The same when somebody went on elsewhere. */
  onLeave: (row?: Row) => void;
  onDelete: () => void;
};

export default function TableFieldRow(props: TableFieldRowProps) {
  return props.isEdited ? <EditedRow {...props} /> : <ShownRow {...props} />;
}

function ShownRow(props: TableFieldRowProps) {
  const { id, row, columns, document, place, disabled, onEdit, onDelete } = props;
  const intl = useIntl();
  return (
    <TableRow hover>
      {columns.map((column) => (
        <TableCell key={column.field} sx={{ overflowWrap: "anywhere" }}>
          <TableCellValue
            column={column}
            value={getPath(row, column.field)}
            document={document}
            place={place}
          />
        </TableCell>
      ))}
      <TableCell padding="none" align="right">
        <Tool
          id={`${id}-edit`}
          disabled={disabled}
          icon="far fa-edit"
          label={intl.formatMessage({ id: "button.edit", defaultMessage: "Edit" })}
          onClick={onEdit}
        />
        <Tool
          id={`${id}-delete`}
          disabled={disabled}
          icon="trash"
          label={intl.formatMessage({ id: "button.delete", defaultMessage: "Delete" })}
          onClick={onDelete}
        />
      </TableCell>
    </TableRow>
  );
}

function EditedRow({ id, row, columns, document, place, onDone, onLeave }: TableFieldRowProps) {
  const [changed, setChanged] = useState<Row>();
  const shown = changed ?? row;
  const intl = useIntl();
  const leave = useStableCallback(() => onLeave(changed));
  // A reload doesn't take the focus from the row, and waits for nothing.
  useEffect(() => {
    const leaveAtOnce = () => flushSync(leave);
    window.addEventListener("pagehide", leaveAtOnce);
    return () => window.removeEventListener("pagehide", leaveAtOnce);
  }, [leave]);
  return (
    <TableRow
      // Whoever saves the form without ending the row first means the row too.
      onBlur={({ currentTarget, relatedTarget }) => {
        if (!currentTarget.contains(relatedTarget)) leave();
      }}
      onKeyDown={(event) => {
        if (isComposing(event)) return;
        if (event.key === "Enter") {
          // The same press would otherwise reach the button that gets the focus next.
          event.preventDefault();
          onDone(changed);
        }
        if (isSaveKey(event)) onDone(changed);
        if (event.key === "Escape") {
          // The dialog around the form stays open.
          event.stopPropagation();
          onDone();
        }
      }}
    >
      {columns.map((column, index) => (
        <TableCell key={column.field} sx={{ bgcolor: "action.hover" }}>
          <TableCellInput
            id={`${id}-${column.field}`}
            column={column}
            value={getPath(shown, column.field)}
            document={document}
            place={place}
            autoFocus={index === 0}
            onChange={(value) => setChanged(withCell(shown, column.field, value))}
          />
        </TableCell>
      ))}
      <TableCell
        padding="none"
        align="right"
        sx={{ bgcolor: "action.hover" }}
        // Some browsers take the focus from the input and give it to nothing: the row would count as left.
        onMouseDown={(event) => event.preventDefault()}
      >
        <Tool
          icon="fas fa-check"
          label={intl.formatMessage({ id: "button.save", defaultMessage: "Save" })}
          onClick={() => onDone(changed)}
        />
        <Tool
          icon="times"
          label={intl.formatMessage({ id: "button.cancel", defaultMessage: "Cancel" })}
          onClick={() => onDone()}
        />
      </TableCell>
    </TableRow>
  );
}

/** What somebody empties again is as if it had never been filled in. A pair keeps both its places. */
const withCell = (row: Row, field: string, text: string): Row =>
  setPath(row, field, text || (/^\d+$/.test(field) ? "" : undefined));

type ToolProps = { id?: string; icon: string; label: string; disabled?: boolean; onClick: () => void };

function Tool({ icon, label, ...button }: ToolProps) {
  return (
    <IconButton
      {...button}
      aria-label={label}
      title={label}
      sx={{ width: 44, height: 44, fontSize: 15 }}
      // Enter on the button is its click, not the end of editing.
      onKeyDown={(event) => event.key === "Enter" && event.stopPropagation()}
    >
      <FaIcon icon={icon} />
    </IconButton>
  );
}
