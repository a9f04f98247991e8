import { IconButton, InputAdornment } from "@mui/material";
import { useIntl } from "react-intl";
import FieldInput from "../../ui/forms/FieldInput";
import { asTyped } from "../../ui/forms/FormTextField";
import FaIcon from "../../ui/icons/FaIcon";
import { onKeys } from "../../ui/keyboard/onKeys";
import AddingHint from "./AddingHint";
import { type DropletColumn, dropletColumns } from "./dropletRows";
import { useLoneShift } from "./useLoneShift";
import type { TypedRow } from "./useTypedRows";

type Props = {
  row: TypedRow;
  isSending: boolean;
  autoFocus: boolean;
  /** Nothing would be lost by closing it. */
  isUnchanged: boolean;
  onType: (field: DropletColumn, value: string) => void;
  onSave: () => void;
  /** Of new rows: saves this one and opens the next. */
  onNext?: () => void;
  onClose: () => void;
};

/** A row while somebody types in it. */
export default function TypedDropletRow(props: Props) {
  const { row, isSending, autoFocus, isUnchanged, onType, onSave, onNext, onClose } = props;
  const { formatMessage } = useIntl();
  const shift = useLoneShift(() => onNext && onSave());
  const cells = dropletColumns.map(({ field, title }) => {
    const isRule = field === "rule";
    return (
      <td key={field} {...(isRule && shift)}>
        <FieldInput
          value={row.text[field]}
          onChange={({ target }) => onType(field, target.value)}
          autoFocus={autoFocus && field === "name"}
          multiline={field === "content"}
          maxRows={8}
          placeholder={formatMessage(title)}
          slotProps={{
            htmlInput: {
              "aria-label": formatMessage(title),
              readOnly: isSending,
              ...(isRule && asTyped),
            },
            input: {
              endAdornment: isRule && onNext && (
                <InputAdornment position="end">
                  <AddingHint />
                </InputAdornment>
              ),
            },
          }}
          // In the content, Enter begins a line.
          onKeyDown={field === "content" ? undefined : onKeys({ enter: onNext ?? onSave })}
        />
      </td>
    );
  });
  return (
    <tr
      className="is-typed"
      onKeyDown={onKeys({
        escape: isUnchanged ? onClose : undefined,
        "ctrl+enter": onNext ?? onSave,
        "ctrl+s": onSave,
      })}
    >
      {cells}
      <td className="droplet-actions">
        <IconButton
          color="primary"
          loading={isSending}
          aria-label={formatMessage({ id: "button.save", defaultMessage: "Save" })}
          onClick={onSave}
        >
          <FaIcon icon="far fa-check" />
        </IconButton>
        <IconButton
          disabled={isSending}
          aria-label={formatMessage({ id: "button.cancel", defaultMessage: "Cancel" })}
          onClick={onClose}
        >
          <FaIcon icon="far fa-times" />
        </IconButton>
      </td>
    </tr>
  );
}
