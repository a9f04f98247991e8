import { Snackbar } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useStore } from "../../core/support/state/Store";
import { notices } from "./notices";

/** Shows the latest notice for a while, over dialogs too. */
export default function NoticeBar() {
  const notice = useStore(notices);
  // Keeps its words while it leaves.
  const [shown, setShown] = useState(notice);
  // Each has its own time: a second one is no continuation of the first.
  const [turn, setTurn] = useState(0);
  if (notice && notice !== shown) {
    setShown(notice);
    setTurn(turn + 1);
  }
  return (
    <Snackbar
      key={turn}
      open={Boolean(notice)}
      autoHideDuration={6000}
      onClose={(_, reason) => reason !== "clickaway" && notices.close()}
      anchorOrigin={{ vertical: "bottom", horizontal: "center" }}
      message={shown?.text ?? (shown && <FormattedMessage {...shown} />)}
    />
  );
}
