import { Button, type ButtonProps, IconButton } from "@mui/material";
import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import FaIcon from "../icons/FaIcon";
import { useSecondPress } from "./useSecondPress";

type ConfirmButtonProps = {
  onConfirm: () => void;
  /** What the second button says: "Yes, really delete". */
  confirm: ReactNode;
  /** What leaves all as it is; "Cancel" where nothing is said. */
  keep?: ReactNode;
  /** Stands for the words of the first button where rows have no room for them. */
  icon?: string;
  color?: ButtonProps["color"];
  size?: ButtonProps["size"];
  disabled?: boolean;
  children: ReactNode;
};

/** Acts only after a second press. */
export default function ConfirmButton(props: ConfirmButtonProps) {
  const { onConfirm, confirm, keep, icon, children, color = "error", size, disabled } = props;
  const press = useSecondPress(onConfirm);
  if (!press.isAsking) {
    const first = { color, disabled, autoFocus: press.takesFocus, onClick: press.ask };
    return icon ? (
      <IconButton {...first} size={size}>
        <FaIcon icon={icon} />
        <span className="visually-hidden">{children}</span>
      </IconButton>
    ) : (
      <Button {...first} size={size} variant="outlined">
        {children}
      </Button>
    );
  }
  return (
    <span style={{ whiteSpace: "nowrap" }}>
      <Button {...{ color, size, disabled }} variant="contained" onClick={press.confirm}>
        {confirm}
      </Button>{" "}
      <Button autoFocus color="inherit" size={size} onClick={press.cancel}>
        {keep ?? <FormattedMessage id="button.cancel" defaultMessage="Cancel" />}
      </Button>
    </span>
  );
}
