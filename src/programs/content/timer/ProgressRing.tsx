import { darken, parseColor, toHex } from "../../../core/support/brand/colors";
import { classNames } from "../../../ui/layout/classNames";
import { isSecondTap } from "./isSecondTap";
import "./timer.css";

type ProgressRingProps = {
  /** Of 100. */
  position: number;
  color: string;
  trail: string;
  header?: string;
  /** Large, in the middle. */
  text: string;
  /** What a tap does. */
  action?: string;
  className?: string;
  onTap: () => void;
};

/** A ring that fills while time passes. All of it is one button, to be hit by somebody who moves. */
export default function ProgressRing(props: ProgressRingProps) {
  const { position, color, trail, header, text, action, className, onTap } = props;
  return (
    <button
      type="button"
      className={classNames("plain-button ring", className)}
      onClick={() => isSecondTap() || onTap()}
    >
      <svg viewBox="0 0 100 100" aria-hidden>
        <circle className="ring-trail" cx="50" cy="50" r="47" pathLength="100" stroke={trail} />
        <circle
          className="ring-filled"
          cx="50"
          cy="50"
          r="47"
          pathLength="100"
          stroke={color}
          strokeDasharray={`${position} 100`}
        />
      </svg>
      <span className="ring-header">{header}</span>
      <span className="ring-text" style={{ fontSize: `${sizeFor(text)}cqw`, color: readable(color) }}>
        {text}
      </span>
      <span className="ring-action">{action}</span>
    </button>
  );
}

/** The colours of the ring are too pale for figures that are read from the floor. */
const readable = (color: string): string => toHex(darken(parseColor(color)!));

/** Short times fill the ring. Letters of East Asia take the room of two. */
function sizeFor(text: string): number {
  const { length } = text.replace(/[\u2e80-\uffef]/g, "MM");
  if (length > 10) return 11;
  if (length > 8) return 13;
  if (length > 6) return 17;
  return length > 4 ? 22 : 26;
}
