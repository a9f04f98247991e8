/*
 * Lays out a row with an arrow on either side of whatever the caller passes as children. The row
 * keeps no state: both arrows ask isSecondTap first and call prior or next only when it says no.
 */
import { IconButton } from "@mui/material";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import { Platform } from "../../../core/support/platform/Platform";
import { classNames } from "../../../ui/layout/classNames";
import { isSecondTap } from "../../content/timer/isSecondTap";
import "./steps.css";

type TimerRowProps = {
  prior: () => void;
  next: () => void;
  /** There is nothing to go back to. */
  isFirst?: boolean;
  /** Goes on by itself in a moment. */
  isWaiting?: boolean;
  /**
   * Drawn between the arrows, which stay the same whatever is shown here.
   */
  children: ReactNode;
};

/** What is being done, between the way back and the way on. */
export default function TimerRow({ prior, next, isFirst, isWaiting, children }: TimerRowProps) {
  const { formatMessage } = useIntl();
  const back = formatMessage({ id: "button.back", defaultMessage: "Back" });
  const on = formatMessage({ id: "button.next", defaultMessage: "Next" });
  // The back arrow is hidden by visibility and not left out, so it keeps its width and the middle
  // doesn't shift. The images have an empty alt because the buttons carry the labels.
  return (
    <div className={classNames("timer-row", isWaiting && "timer-row-waiting")}>
      <IconButton
        className="timer-arrow"
        aria-label={back}
        sx={{ visibility: isFirst ? "hidden" : undefined }}
        onClick={() => isSecondTap() || prior()}
      >
        <img src={Platform.localPath("media/left-chevron.svg")} alt="" />
      </IconButton>
      <div className="timer-row-middle">{children}</div>
      <IconButton className="timer-arrow" aria-label={on} onClick={() => isSecondTap() || next()}>
        <img src={Platform.localPath("media/right-chevron.svg")} alt="" />
      </IconButton>
    </div>
  );
}
