import { IconButton, InputAdornment } from "@mui/material";
import { useIntl } from "react-intl";
import FaIcon from "../../icons/FaIcon";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { targetSize } from "../targetSize";
import { proposeName } from "./proposeName";
import { useDefaultedText } from "./useDefaultedText";

export default function AutoNameField(props: FieldWidgetProps) {
  const text = useDefaultedText(props);
  const { formatMessage } = useIntl();
  const dice = (
    <InputAdornment position="end">
      <IconButton
        aria-label={formatMessage({ id: "builder.renamed", defaultMessage: "Edit done" })}
        edge="end"
        sx={{ width: targetSize(), height: targetSize() }}
        disabled={props.disabled}
        onClick={() => props.change(props.field, proposeName())}
      >
        <FaIcon icon="fas fa-dice" style={{ fontSize: 18 }} />
      </IconButton>
    </InputAdornment>
  );
  return (
    <FieldInput
      label={props.label}
      disabled={props.disabled}
      className={props.className}
      slotProps={{ input: { endAdornment: dice } }}
      {...text}
    />
  );
}
