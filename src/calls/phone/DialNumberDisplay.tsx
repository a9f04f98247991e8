/*
 * Shows the dialled number in a read-only field with a button that deletes its last character. The
 * number belongs to the parent, which gets each deletion through onBackspace.
 */
import { IconButton, InputAdornment, TextField } from "@mui/material";
import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";
import { CallState } from "./CallStateMachine";
import { pressAtOnce } from "./pressAtOnce";

type DialNumberDisplayProps = { number: string; status: CallState; onBackspace: () => void };

/** The keypad alone writes it. */
export default function DialNumberDisplay({ number, status, onBackspace }: DialNumberDisplayProps) {
  const { formatMessage } = useIntl();
  // Outside the idle state, the error state included, both the field and its button are disabled.
  const isDisabled = status !== CallState.Idle;
  // Input mode "none" keeps the device's own keyboard away when the field is tapped. The delete
  // button appears from two characters on: "+4" has it, a lone "+" doesn't.
  return (
    <TextField
      fullWidth
      variant="standard"
      value={number}
      disabled={isDisabled}
      slotProps={{
        htmlInput: {
          readOnly: true,
          dir: "ltr",
          inputMode: "none",
          "aria-label": formatMessage({ id: "phone.number", defaultMessage: "Number" }),
        },
        input: {
          sx: { fontSize: "150%" },
          endAdornment: number.length > 1 && (
            <InputAdornment position="end">
              <IconButton
                disabled={isDisabled}
                aria-label={formatMessage({ id: "phone.backspace", defaultMessage: "Delete the last digit" })}
                {...pressAtOnce(onBackspace)}
              >
                <FaIcon icon="fas fa-backspace" />
              </IconButton>
            </InputAdornment>
          ),
        },
      }}
    />
  );
}
