import { IconButton, InputBase, TableCell, TableRow } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { getPath, setPath } from "../../../core/support/paths";
import FaIcon from "../../components/FaIcon";
import { asText } from "../text/asText";

export type Row = Record<string, unknown>;
export type Column = { title: string; field: string };

export type TableFieldRowProps = {
  row: Row;
  columns: Column[];
  isEdited: boolean;
  onEdit: () => void;
  onDone: (row: Row) => void;
  onCancel: () => void;
  onDelete: () => void;
};

export default function TableFieldRow(props: TableFieldRowProps) {
  return props.isEdited ? <EditedRow {...props} /> : <ShownRow {...props} />;
}

function ShownRow({ row, columns, onEdit, onDelete }: TableFieldRowProps) {
  const intl = useIntl();
  return (
    <TableRow hover>
      {columns.map(({ field }) => (
        <TableCell key={field} sx={{ overflowWrap: "anywhere" }}>
          {asText(getPath(row, field))}
        </TableCell>
      ))}
      <TableCell padding="none" align="right">
        <Tool
          icon="far fa-edit"
          label={intl.formatMessage({ id: "field.table.edit", defaultMessage: "Edit row" })}
          onClick={onEdit}
        />
        <Tool
          icon="trash"
          label={intl.formatMessage({ id: "field.table.delete", defaultMessage: "Delete row" })}
          onClick={onDelete}
        />
      </TableCell>
    </TableRow>
  );
}

function EditedRow({ row, columns, onDone, onCancel }: TableFieldRowProps) {
  const [draft, setDraft] = useState(row);
  const intl = useIntl();
  return (
    <TableRow
      onKeyDown={(event) => {
        if (event.key === "Enter") onDone(draft);
        if (event.key === "Escape") {
          // The dialog around the form stays open.
          event.stopPropagation();
          onCancel();
        }
      }}
    >
      {columns.map(({ field, title }, index) => (
        <TableCell key={field} sx={{ bgcolor: "action.hover" }}>
          <InputBase
            fullWidth
            autoFocus={index === 0}
            value={asText(getPath(draft, field))}
            inputProps={{ "aria-label": title }}
            onChange={(event) => setDraft(setPath(draft, field, event.target.value))}
          />
        </TableCell>
      ))}
      <TableCell padding="none" align="right" sx={{ bgcolor: "action.hover" }}>
        <Tool
          icon="fas fa-check"
          label={intl.formatMessage({ id: "button.save", defaultMessage: "Save" })}
          onClick={() => onDone(draft)}
        />
        <Tool
          icon="times"
          label={intl.formatMessage({ id: "button.cancel", defaultMessage: "Cancel" })}
          onClick={onCancel}
        />
      </TableCell>
    </TableRow>
  );
}

function Tool({ icon, label, onClick }: { icon: string; label: string; onClick: () => void }) {
  return (
    <IconButton
      aria-label={label}
      title={label}
      sx={{ width: 44, height: 44, fontSize: 15 }}
      onClick={onClick}
      // Enter on the button is its click, not the end of editing.
      onKeyDown={(event) => event.key === "Enter" && event.stopPropagation()}
    >
      <FaIcon icon={icon} />
    </IconButton>
  );
}
