import { Button, type ButtonProps } from "@mui/material";
import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { useSecondPress } from "./useSecondPress";

type ConfirmButtonProps = {
  onConfirm: () => void;
  /** What the second button says: "Yes, really delete". */
  confirm: ReactNode;
  color?: ButtonProps["color"];
  size?: ButtonProps["size"];
  disabled?: boolean;
  children: ReactNode;
};

/** Acts only after a second press. */
export default function ConfirmButton(props: ConfirmButtonProps) {
  const { onConfirm, confirm, children, color = "error", size, disabled } = props;
  const press = useSecondPress(onConfirm);
  if (!press.isAsking) {
    return (
      <Button
        {...{ color, size, disabled }}
        variant="outlined"
        autoFocus={press.takesFocus}
        onClick={press.ask}
      >
        {children}
      </Button>
    );
  }
  return (
    <span>
      <Button {...{ color, size, disabled }} variant="contained" onClick={press.confirm}>
        {confirm}
      </Button>{" "}
      <Button autoFocus color="inherit" size={size} onClick={press.cancel}>
        <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
      </Button>
    </span>
  );
}
