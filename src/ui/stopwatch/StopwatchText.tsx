import { ButtonBase } from "@mui/material";
import { useEffect, useState } from "react";
import { useIntl } from "react-intl";
import type { Stopwatch } from "./Stopwatch";

/** The time of a stopwatch, once it has run; a tap pauses it. The stopwatch stops when this leaves the screen. */
export default function StopwatchText({ timer, className }: { timer?: Stopwatch; className?: string }) {
  const [text, setText] = useState("");
  const [isPaused, setPaused] = useState(false);
  const { formatMessage } = useIntl();

  useEffect(() => {
    if (!timer) return;
    timer.hook(200, (_, display) => setText(display));
    return () => timer.unhook();
  }, [timer]);

  if (!timer || !text) return null;
  return (
    <ButtonBase
      className={className}
      aria-label={`${formatMessage(
        isPaused
          ? { id: "timer.resume", defaultMessage: "Resume timer" }
          : { id: "timer.pause", defaultMessage: "Pause timer" },
      )} ${text}`}
      onClick={() => {
        timer.toggle();
        setPaused(!timer.isRunning);
      }}
      sx={{
        px: 1,
        minHeight: 44,
        font: "inherit",
        fontSize: "90%",
        fontVariantNumeric: "tabular-nums",
        textTransform: "uppercase",
        color: isPaused ? "error.main" : "text.primary",
      }}
    >
      {text}
    </ButtonBase>
  );
}
