import { Box, IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import { Keyboard } from "../../core/start/Keyboard";
import FaIcon from "../../ui/icons/FaIcon";
import KeyboardOpenGate from "../../ui/keyboard/KeyboardOpenGate";

/** Puts the soft keyboard away, which covers the button that goes on. */
export default function KeyboardCloseButton() {
  const { formatMessage } = useIntl();
  return (
    <KeyboardOpenGate>
      <Box sx={{ display: "flex", justifyContent: "flex-end" }}>
        <IconButton
          aria-label={formatMessage({ id: "keyboard.close", defaultMessage: "Close keyboard" })}
          onClick={() => Keyboard.closeKeyboard()}
          sx={{ width: 36, height: 36, color: "#eee" }}
        >
          <FaIcon icon="far fa-chevron-down" />
        </IconButton>
      </Box>
    </KeyboardOpenGate>
  );
}
