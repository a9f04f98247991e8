import { Alert, Snackbar, ThemeProvider } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import OverDialogs from "../../ui/notices/OverDialogs";
import { storedLook } from "./storedLook";

/** Beside a dialog, or above the bars at a phone's lower edge: it must not lie over what people press next. */
const aside = { maxWidth: { sm: 320 }, bottom: { xs: 80, sm: 24 } };

/** Stays until it is read: there is still time to make room. */
export default function NoRoomNotice() {
  const [isRead, setRead] = useState(false);
  // It lies over all screens, and so outside of their frames.
  const [{ theme }] = useState(storedLook);
  return (
    <ThemeProvider theme={theme}>
      <OverDialogs>
        <Snackbar open={!isRead} anchorOrigin={{ vertical: "bottom", horizontal: "left" }} sx={aside}>
          <Alert severity="warning" elevation={6} onClose={() => setRead(true)}>
            <FormattedMessage
              id="shell.no-room"
              defaultMessage="This device stores nothing more for the app, as when it is full. Until it does, you may have to sign in each time you open it, and lose what isn't sent by then."
            />
          </Alert>
        </Snackbar>
      </OverDialogs>
    </ThemeProvider>
  );
}
