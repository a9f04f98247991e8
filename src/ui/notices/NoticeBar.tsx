import { Button, Snackbar } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useStore } from "../../core/support/state/Store";
import { notices } from "./notices";
import OverDialogs from "./OverDialogs";

const words = { margin: "8px 0 0", maxHeight: "30vh", overflow: "auto", whiteSpace: "pre-wrap" } as const;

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
  const { text, unsent, ...message } = shown ?? {};
  const { foot } = LayoutMetrics;
  return (
    <OverDialogs>
      <Snackbar
        key={turn}
        open={Boolean(notice)}
        autoHideDuration={unsent ? null : 6000}
        onClose={(_, reason) => reason !== "clickaway" && notices.close()}
        // It would stay as if a mouse rested on it, over the round button that the finger meant.
        onTouchEnd={() => unsent || notices.close()}
        anchorOrigin={{ vertical: "bottom", horizontal: "center" }}
        sx={{
          // Somebody may want the tabs or the round button next.
          bottom: { xs: `calc(8px + ${foot})`, sm: `calc(24px + ${foot})` },
          right: { xs: 84, sm: "auto" },
          // On a phone it would take the whole width.
          pointerEvents: "none",
          "& .MuiSnackbarContent-root": { pointerEvents: "auto", flexGrow: 0 },
        }}
        message={
          <>
            {text ?? (message.id && <FormattedMessage {...message} />)}
            {unsent?.words && (
              <blockquote dir="auto" style={words}>
                {unsent.words}
              </blockquote>
            )}
          </>
        }
        action={unsent?.actions.map(({ act, isLasting, ...label }) => (
          <Button
            key={label.id}
            color="inherit"
            size="small"
            onClick={() => {
              if (!isLasting) notices.close();
              act();
            }}
          >
            <FormattedMessage {...label} />
          </Button>
        ))}
      />
    </OverDialogs>
  );
}
