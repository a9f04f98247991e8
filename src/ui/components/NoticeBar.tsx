import { Snackbar } from "@mui/material";
import { useState, useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { notices } from "./notices";

/** Shows the latest notice for a while, over dialogs too. */
export default function NoticeBar() {
  const notice = useSyncExternalStore(notices.listen, () => notices.current);
  // Keeps its words while it leaves.
  const [shown, setShown] = useState(notice);
  if (notice && notice !== shown) setShown(notice);
  return (
    <Snackbar
      open={Boolean(notice)}
      autoHideDuration={6000}
      onClose={(_, reason) => reason !== "clickaway" && notices.close()}
      anchorOrigin={{ vertical: "bottom", horizontal: "center" }}
      message={shown && <FormattedMessage {...shown} />}
    />
  );
}
