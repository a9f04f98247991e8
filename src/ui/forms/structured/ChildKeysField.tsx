/*
 * Shows entries that are stored in groups as one flat table, and adds new ones through a dialog.
 * `open` prepares a draft, empty or copied from a row, `edit` changes that draft alone, and `save`
 * appends it to the group that its own field names. The stored value changes only in `save`, which
 * hands a new object to `change`; entries that are already there are neither edited nor removed
 * here.
 */
import {
  Button,
  FormHelperText,
  IconButton,
  Stack,
  Table,
  TableBody,
  TableCell,
  TableRow,
} from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { getPath, setPath } from "../../../core/support/documents/paths";
import ResponsiveDialog from "../../dialogs/ResponsiveDialog";
import FaIcon from "../../icons/FaIcon";
import FieldCaption from "../FieldCaption";
import type { FieldSpec } from "../FieldSpec";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import FormFieldList from "../FormFieldList";
import { targetSize } from "../targetSize";
import { asText } from "../text/asText";
import { useFieldLabel } from "../useFieldLabel";

type Entry = Record<string, unknown>;

/** Entries by the key of their group. */
type ChildKeysValue = Record<string, Entry[]>;

/**
 * Set up by the form's author: `table` holds the columns, `form` the fields of the dialog, and
 * `required` the paths that must be filled before saving.
 */
type Options = {
  table?: { field: string; flex?: number }[];
  /** The entry field whose value is the group key. */
  grouping?: string;
  form?: FieldSpec[];
  required?: string[];
  title?: string;
  cloneTitle?: string;
};

/**
 * `source` is the cloned entry and is missing for a new one; it decides the dialog's title and
 * fills in the remaining fields on saving. `isChanged` keeps "Save" disabled until something was
 * edited, so an untouched clone can't be stored.
 */
type Editing = { entry: Entry; source?: Entry; isChanged: boolean };

/** A list kept in groups. Entries are added or cloned; the group follows from the entry itself. */
export default function ChildKeysField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, className } = props;
  const {
    table = [],
    grouping = "",
    form = [],
    required = [],
    title,
    cloneTitle,
  } = (props.opts ?? {}) as Options;
  // A missing value counts as no groups, so the first entry can be added to an empty field.
  const groups = (value ?? {}) as ChildKeysValue;
  const [editing, setEditing] = useState<Editing>();
  // Apart from what is edited, which stays in the dialog while that fades away.
  const [isOpen, setOpen] = useState(false);
  const intl = useIntl();
  const labelOf = useFieldLabel();
  // Only required paths that also stand in `form` count, since nobody could fill in the others.
  // The test is for falsy values, so 0 and false are reported as missing too.
  const missing = form.filter(({ path }) => required.includes(path) && !getPath(editing?.entry, path));
  // The sum by which each column's width is divided: flex 1 and 3 give 4, thus 25% and 75%. A
  // column without flex, or with 0, counts as 1 here and in the cell's width, which must agree.
  const share = table.reduce((sum, column) => sum + (column.flex || 1), 0);

  function open(source?: Entry) {
    // The draft takes over just these three fields. What else the source has isn't lost: `save`
    // puts it back under the draft.
    const { title = "", introduction = "", level = "" } = source ?? {};
    setEditing({ entry: { title, introduction, level }, source, isChanged: false });
    setOpen(true);
  }

  function edit(path: string, next: unknown) {
    // Working from the state before, not from this render's draft, lets several edits in a row add
    // up. Without a draft nothing happens.
    setEditing(
      (before) => before && { ...before, entry: setPath(before.entry, path, next), isChanged: true },
    );
  }

  // Closing at the end also disables "Save" while the dialog fades away, so that a second press
  // can't append the entry twice.
  function save({ entry, source }: Editing) {
    // With `grouping` "level", an entry whose level is "hard" goes to the end of `groups.hard`. A
    // clone whose level was changed therefore lands in another group than its source.
    const key = asText(getPath(entry, grouping));
    // A plain lookup would find inherited members for a key such as "constructor", and spreading
    // that function as a list would throw.
    const group = Object.hasOwn(groups, key) ? groups[key]! : [];
    // The draft comes last, so edited fields win over those of the source.
    change(field, { ...groups, [key]: [...group, { ...source, ...entry }] });
    setOpen(false);
  }

  return (
    <div className={className}>
      <FieldCaption>{label}</FieldCaption>
      <Table size="small" sx={{ tableLayout: "fixed", "& td": { borderColor: "divider" } }}>
        <TableBody>
          {Object.entries(groups).flatMap(([key, entries]) =>
            entries.map((entry, index) => (
              <TableRow key={`${key}:${index}`}>
                {table.map((column) => (
                  <TableCell
                    key={column.field}
                    sx={{ width: `${((column.flex || 1) / share) * 100}%`, overflowWrap: "anywhere" }}
                  >
                    {asText(getPath(entry, column.field))}
                  </TableCell>
                ))}
                <TableCell padding="none" sx={{ width: 48 }}>
                  <IconButton
                    sx={{ width: targetSize(), height: targetSize() }}
                    disabled={disabled}
                    aria-label={intl.formatMessage({
                      id: "dispatch.edit.cloneAdmin",
                      defaultMessage: "Clone",
                    })}
                    onClick={() => open(entry)}
                  >
                    <FaIcon icon="far fa-copy" style={{ fontSize: 16 }} />
                  </IconButton>
                </TableCell>
              </TableRow>
            )),
          )}
        </TableBody>
      </Table>
      <Button size="small" disabled={disabled} onClick={() => open()}>
        + <FormattedMessage id="field.add-list" defaultMessage="Add list" />
      </Button>
      <ResponsiveDialog
        open={isOpen}
        title={editing?.source ? cloneTitle : title}
        close={() => setOpen(false)}
      >
        {editing && (
          <Stack sx={{ p: 2, width: "100%", maxWidth: 592, mx: "auto" }}>
            <FormFieldList
              storesDefaults
              form={form}
              data={editing.entry}
              onChange={edit}
              required={required}
            />
            {missing.length > 0 && (
              <FormHelperText sx={{ mt: 3 }}>
                <FormattedMessage
                  id="canvas.missing"
                  defaultMessage="Missing: {name}"
                  values={{ name: missing.map(labelOf).join(", ") }}
                />
              </FormHelperText>
            )}
            <Stack direction="row" spacing={1} sx={{ mt: 3 }}>
              <Button
                variant="contained"
                disabled={!isOpen || !editing.isChanged || missing.length > 0}
                onClick={() => save(editing)}
              >
                <FormattedMessage id="button.save" defaultMessage="Save" />
              </Button>
              <Button color="inherit" onClick={() => setOpen(false)}>
                <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
              </Button>
            </Stack>
          </Stack>
        )}
      </ResponsiveDialog>
    </div>
  );
}
