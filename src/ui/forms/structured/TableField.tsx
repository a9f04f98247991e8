import {
  Box,
  Button,
  Stack,
  Table,
  TableBody,
  TableCell,
  TableHead,
  TableRow,
  Typography,
} from "@mui/material";
import { useId, useState } from "react";
import { FormattedMessage } from "react-intl";
import { plainKey } from "../../../core/support/texts/texts";
import { useNextFocus } from "../../focus/useNextFocus";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import ConfirmDialog from "./ConfirmDialog";
import type { TableColumn } from "./fieldsOf";
import { recordOf, rowsOf } from "./keyedRows";
import TableFieldRow, { type Row } from "./TableFieldRow";
import { type RowKey, useRowKeys } from "./useRowKeys";

/** The key of a row that the table hasn't got yet. */
const newRow = "new";

/** A small table that is edited row by row. */
export default function TableField(props: FieldWidgetProps) {
  const { field, label, value, config, disabled, className } = props;
  const columns = config?.fields as TableColumn[] | undefined;
  // Some tables are stored as a record, with the keys of the rows in this column.
  const key = config?.key as string | undefined;
  const template = (config?.template ?? {}) as Row;
  const keys = useRowKeys(Object.values(value ?? {}));
  const keyAt = (index: number) => keys[index] ?? newRow;
  const [edited, setEdited] = useState<RowKey>();
  const [deleted, setDeleted] = useState<RowKey>();
  const focusNext = useNextFocus();
  const id = useId();
  const rows = (key ? rowsOf(value, key) : value || []) as Row[];
  /** By what its first column says, for formulas as one word. */
  const nameOf = (row: Row) => {
    const title = asText(columns?.[0] && row[columns[0].field]);
    return config?.hasPlainKeys ? plainKey(title) : title;
  };
  const change = (next: Row[]) => {
    const stored = key ? recordOf(next, { key, nameOf, template }) : next;
    props.change(field, stored);
    // Some readers go by a list of the keys.
    if (config?.keysAt) props.change(String(config.keysAt), Object.keys(stored));
  };
  if (!columns || !Array.isArray(rows)) return null;

  /** Without a row, what was typed is given up. */
  function finish(index: number, row?: Row) {
    if (row) change(index < rows.length ? rows.with(index, row) : [...rows, row]);
    // Another row may be the edited one by now.
    setEdited((current) => (current === keyAt(index) ? undefined : current));
  }

  function focusTool(tool: "edit" | "delete", index: number) {
    focusNext(
      () => document.getElementById(`${id}-${index}-${tool}`) ?? document.getElementById(`${id}-add`),
    );
  }

  function remove(index: number) {
    change(rows.toSpliced(index, 1));
    setDeleted(undefined);
    focusTool("delete", Math.min(index, rows.length - 2));
  }

  const deletedAt = deleted === undefined ? -1 : keys.indexOf(deleted);
  const shown = edited === newRow ? [...rows, key ? { ...template } : template] : rows;
  return (
    <Box className={className} sx={{ overflowX: "auto" }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", minHeight: 40 }}>
        <Typography id={`${id}-label`} sx={{ fontWeight: "bold" }}>
          {label}
        </Typography>
        <Button id={`${id}-add`} size="small" disabled={disabled} onClick={() => setEdited(newRow)}>
          + <FormattedMessage id="button.add-row" defaultMessage="Add row" />
        </Button>
      </Stack>
      <Table
        size="small"
        aria-labelledby={`${id}-label`}
        sx={{
          tableLayout: "fixed",
          minWidth: 96 + columns.length * 96,
          "& th, & td": { borderColor: "divider" },
        }}
      >
        <TableHead>
          <TableRow>
            {columns.map((column) => (
              <TableCell key={column.field}>{column.title}</TableCell>
            ))}
            <TableCell component="td" sx={{ width: 96 }} />
          </TableRow>
        </TableHead>
        <TableBody>
          {shown.map((row, index) => (
            <TableFieldRow
              key={keyAt(index)}
              id={`${id}-${index}`}
              row={row}
              columns={columns}
              document={props.document}
              place={props.place}
              disabled={disabled}
              isEdited={keyAt(index) === edited}
              onEdit={() => setEdited(keys[index])}
              onLeave={(next) => finish(index, next)}
              onDone={(next) => {
                finish(index, next);
                focusTool("edit", index);
              }}
              onDelete={() => setDeleted(keys[index])}
            />
          ))}
        </TableBody>
      </Table>
      <ConfirmDialog
        open={deletedAt >= 0}
        onCancel={() => setDeleted(undefined)}
        onConfirm={() => remove(deletedAt)}
      >
        <FormattedMessage
          id="field.table.confirm-delete"
          defaultMessage="Are you sure you want to delete this row?"
        />
      </ConfirmDialog>
    </Box>
  );
}
