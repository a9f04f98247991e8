import { Button, Snackbar } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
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
  const text = shown?.text ?? (shown && <FormattedMessage {...shown} />);
  const words = shown?.lost?.words;
  return (
    <Snackbar
      key={turn}
      open={Boolean(notice)}
      autoHideDuration={words ? null : 6000}
      onClose={(_, reason) => reason !== "clickaway" && notices.end()}
      anchorOrigin={{ vertical: "bottom", horizontal: "center" }}
      message={words ? <LostWords reason={text} words={words} /> : text}
      action={words && <LostWordsButtons words={words} />}
    />
  );
}

const LostWords = ({ reason, words }: { reason: React.ReactNode; words: string }) => (
  <>
    <strong>
      <FormattedMessage id="dispatch.comment-unsent" defaultMessage="Not sent" />
    </strong>
    {": "}
    {reason}
    <blockquote
      dir="auto"
      style={{ margin: "8px 0 0", maxHeight: "30vh", overflow: "auto", whiteSpace: "pre-wrap" }}
    >
      {words}
    </blockquote>
  </>
);

const LostWordsButtons = ({ words }: { words: string }) => (
  <>
    <Button color="inherit" size="small" onClick={() => NativeBridge.copyToClipboard(words)}>
      <FormattedMessage id="log.copy" defaultMessage="Copy to clipboard" />
    </Button>
    <Button color="inherit" size="small" onClick={() => notices.end()}>
      <FormattedMessage id="button.close" defaultMessage="Close" />
    </Button>
  </>
);
