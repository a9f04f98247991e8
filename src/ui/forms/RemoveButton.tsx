import { FormattedMessage } from "react-intl";
import ConfirmButton from "./ConfirmButton";

type RemoveButtonProps = { onRemove: () => void; size?: "small"; disabled?: boolean };

/** The cross at the end of a row. The next row takes its place at once, so a double click must remove neither. */
export default function RemoveButton({ onRemove, size, disabled }: RemoveButtonProps) {
  return (
    <ConfirmButton
      icon="far fa-times fa-fw"
      size={size}
      disabled={disabled}
      onConfirm={onRemove}
      confirm={<FormattedMessage id="builder.remove" defaultMessage="Yes, remove" />}
    >
      <FormattedMessage id="button.remove" defaultMessage="Remove" />
    </ConfirmButton>
  );
}
