import { Alert, Snackbar, ThemeProvider } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { storedLook } from "./storedLook";

/** Stays until it is read: there is still time to make room. */
export default function NoRoomNotice() {
  const [isRead, setRead] = useState(false);
  // It lies over all screens, and so outside of their frames.
  const [{ theme }] = useState(storedLook);
  return (
    <ThemeProvider theme={theme}>
      <Snackbar open={!isRead} anchorOrigin={{ vertical: "top", horizontal: "center" }}>
        <Alert severity="warning" elevation={6} onClose={() => setRead(true)} sx={{ maxWidth: 480 }}>
          <FormattedMessage
            id="shell.no-room"
            defaultMessage="This device stores nothing more for the app, as when it is full. Until it does, you may have to sign in each time you open it, and lose what isn't sent by then."
          />
        </Alert>
      </Snackbar>
    </ThemeProvider>
  );
}
