import { IconButton, Stack, Typography } from "@mui/material";
import { useEffect, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { isMissing } from "../../../core/support/documents/isMissing";
import FaIcon from "../../../ui/icons/FaIcon";
import { Stopwatch } from "../../../ui/stopwatch/Stopwatch";
import type { CaptureControlProps } from "../CaptureControlProps";
import CaptureGroup from "../CaptureGroup";
import { titleOf } from "../CaptureProperty";

/** Milliseconds after which a watch that runs by itself has measured something: many exercises last half a minute. */
const meantTime = 10_000;

const round = { width: 44, height: 44, border: 1, borderColor: "divider" };

/** Measures how long something takes. It goes on from the time that the entry has already. */
export default function TimerCapture(props: CaptureControlProps) {
  const { component, value, onChange, onStart, disabled, isContinued } = props;
  const { formatMessage } = useIntl();
  const [watch] = useState(() => startedAt(Number(value ?? component.default) || 0));
  const [start] = useState(() => watch.elapsed);
  const [text, setText] = useState(() => watch.display());
  const [isRunning, setRunning] = useState(false);
  /** A watch that has just begun by itself is no answer yet. */
  const isTouched = useRef(!isMissing(value));

  // biome-ignore lint/correctness/useExhaustiveDependencies: the watch starts by itself only as the field appears
  useEffect(() => {
    watch.hook(380, (elapsed, display) => {
      setText(display);
      isTouched.current ||= elapsed - start > meantTime;
      (isTouched.current ? onChange : onStart)(Math.round(elapsed / 1000));
    });
    // Whoever opens an entry to read it must not lengthen its time.
    const isNew = isMissing(value) && !isContinued;
    // Only a no keeps it still: schemas also say "always".
    const startsByItself = String(component.$capture?.autoStart) !== "false";
    if (isNew && !disabled && startsByItself) {
      watch.start();
      setRunning(true);
    }
    return () => watch.unhook();
  }, [watch]);

  function handleToggle() {
    isTouched.current = true;
    if (watch.isRunning) {
      watch.stop();
      // It ticks no more, and may have told of no answer before.
      onChange(Math.round(watch.elapsed / 1000));
    } else watch.start();
    setRunning(watch.isRunning);
  }

  function handleRestart() {
    isTouched.current = true;
    watch.stop();
    watch.reset();
    setRunning(false);
    setText(watch.display());
    onChange(0);
  }

  return (
    <CaptureGroup title={titleOf(component)}>
      <Stack direction="row" spacing={1.5} sx={{ alignItems: "center" }}>
        <IconButton
          sx={round}
          disabled={disabled}
          onClick={handleRestart}
          aria-label={formatMessage({ id: "timer.restart", defaultMessage: "Restart timer" })}
        >
          <FaIcon icon="far fa-undo" />
        </IconButton>
        <IconButton
          sx={round}
          disabled={disabled}
          onClick={handleToggle}
          aria-label={formatMessage(
            isRunning
              ? { id: "timer.pause", defaultMessage: "Pause timer" }
              : { id: "timer.resume", defaultMessage: "Resume timer" },
          )}
        >
          <FaIcon icon={isRunning ? "fas fa-pause" : "fas fa-play"} />
        </IconButton>
        <Typography
          role="timer"
          color={isRunning ? "textPrimary" : "textSecondary"}
          sx={{ fontSize: "1.75rem", lineHeight: 1.4, fontVariantNumeric: "tabular-nums" }}
        >
          {text}
        </Typography>
      </Stack>
    </CaptureGroup>
  );
}

function startedAt(seconds: number): Stopwatch {
  const watch = new Stopwatch();
  watch.reset(seconds * 1000);
  return watch;
}
