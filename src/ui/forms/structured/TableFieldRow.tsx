import { FormHelperText, IconButton, InputBase, NativeSelect, TableCell, TableRow } from "@mui/material";
import { Suspense, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { getPath, setPath } from "../../../core/support/paths";
import FaIcon from "../../components/FaIcon";
import { lazyPart } from "../../kinds/lazyPart";
import { lostNameIn, lostNameText, nameChoices, namesOf } from "../choice/pluck";
import { withStored } from "../choice/withStored";
import { FieldKind } from "../FieldKind";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import { asText } from "../text/asText";
import ColorDisplay from "./ColorDisplay";
import type { TableColumn } from "./fieldsOf";

const MetricOptions = lazyPart(() => import("../entities/MetricOptions"));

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
  const { id, row, columns, disabled, onEdit, onDelete } = props;
  const intl = useIntl();
  return (
    <TableRow hover>
      {columns.map((column) => (
        <TableCell key={column.field} sx={{ overflowWrap: "anywhere" }}>
          <ShownValue {...column} value={getPath(row, column.field)} />
          <LostName {...props} {...column} />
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

/** Choices and colours as they look. */
function ShownValue({ value, kind, opts }: Pick<TableColumn, "kind" | "opts"> & { value: unknown }) {
  if (kind === FieldKind.COLOR && value) return <ColorDisplay value={value} />;
  const choices = kind === FieldKind.DROPDOWN ? SelectOptions.getOptionsList({ opts }) : [];
  const chosen = choices.find((choice) => choice.value === value);
  return (
    <>
      {chosen?.icon && <FaIcon icon={chosen.icon} className="me-2" />}
      {chosen?.display ?? asText(value)}
    </>
  );
}

function EditedRow({ id, row, columns, document, place, onDone, onLeave }: TableFieldRowProps) {
  const [changed, setChanged] = useState<Row>();
  const shown = changed ?? row;
  const intl = useIntl();
  return (
    <TableRow
      // Whoever saves the form without ending the row first means the row too.
      onBlur={({ currentTarget, relatedTarget }) => {
        if (!currentTarget.contains(relatedTarget)) onLeave(changed);
      }}
      onKeyDown={(event) => {
        if (event.key === "Enter" && !event.nativeEvent.isComposing) {
          // The same press would otherwise reach the button that gets the focus next.
          event.preventDefault();
          onDone(changed);
        }
        if (event.key === "Escape") {
          // The dialog around the form stays open.
          event.stopPropagation();
          onDone();
        }
      }}
    >
      {columns.map(({ field, title, kind, opts }, index) => {
        const choices =
          kind === FieldKind.PLUCK
            ? nameChoices(document, namesOf({ opts, place }))
            : kind === FieldKind.DROPDOWN && SelectOptions.getOptionsList({ opts });
        const input = {
          fullWidth: true,
          type: kind === FieldKind.COLOR ? "color" : "text",
          autoFocus: index === 0,
          value: asText(getPath(shown, field)),
          inputProps: { "aria-label": title, list: kind === FieldKind.METRIC ? `${id}-${field}` : undefined },
          onChange: ({ target }: { target: { value: string } }) =>
            setChanged(setPath(shown, field, target.value)),
        };
        return (
          <TableCell key={field} sx={{ bgcolor: "action.hover" }}>
            {choices ? (
              // A menu of its own would take the focus out of the row, and end it.
              <NativeSelect {...input} input={<InputBase />}>
                <option value="" aria-label="-" />
                {withStored(choices, input.value).map((choice) => (
                  <option key={String(choice.value)} value={String(choice.value)}>
                    {choice.display}
                  </option>
                ))}
              </NativeSelect>
            ) : (
              <InputBase {...input} />
            )}
            {kind === FieldKind.METRIC && (
              <Suspense>
                <MetricOptions id={`${id}-${field}`} {...(opts as object)} />
              </Suspense>
            )}
          </TableCell>
        );
      })}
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

function LostName({ row, field, kind, opts, document, place }: TableFieldRowProps & TableColumn) {
  const names = namesOf({ opts, place });
  const name = kind === FieldKind.PLUCK && lostNameIn(getPath(row, field), document, names);
  return (
    name && (
      <FormHelperText error>
        <FormattedMessage {...lostNameText} values={{ name }} />
      </FormHelperText>
    )
  );
}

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
