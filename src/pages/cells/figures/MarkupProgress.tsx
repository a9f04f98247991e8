import { LinearProgress } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { CellProps } from "../CellProps";
import { withInk } from "../withInk";
import { imageBackground } from "./imageBackground";
import { type ProgressSettings, progressDay } from "./progressDay";
import "./figures.css";

/** How far a period has come, with a word for the day. */
export default function MarkupProgress({ cell, date }: CellProps<{ progress?: ProgressSettings }>) {
  const settings = cell.progress ?? {};
  const shown = date && progressDay(date, settings);
  if (!shown) return null;
  const { day, percent, isActive, text } = shown;
  const { title, background, color, image, scope } = settings;
  return (
    <section
      className="progress-cell"
      style={{ ...withInk({ background, color }), ...imageBackground(image, color) }}
    >
      <div className="progress-cell-text">
        <h2>
          <bdi>{title}</bdi>
        </h2>
        <p>
          <bdi>{text}</bdi>&nbsp;
        </p>
      </div>
      {isActive && (
        <>
          <strong className="progress-cell-day">
            {scope === "week" ? (
              <FormattedMessage
                id="progress.week"
                defaultMessage="WEEK {week}"
                values={{ week: Math.ceil(day / 7) }}
              />
            ) : (
              <FormattedMessage id="progress.day" defaultMessage="DAY {day}" values={{ day }} />
            )}
          </strong>
          <LinearProgress variant="determinate" color="inherit" value={percent} aria-label={title} />
        </>
      )}
    </section>
  );
}
