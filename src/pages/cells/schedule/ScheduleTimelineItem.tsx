/*
 * Turns a slot's hours into a block whose top and height follow from their start and length. The
 * variant picks the planned or the actual hours. Actual blocks are buttons that report the slot
 * and its dispatch; planned ones can't be clicked.
 */
import { textOn } from "../../../core/support/brand/colors";
import { TimeRanges } from "../../../core/support/dates/TimeRanges";
import { asText } from "../../../expressions/templates/asText";
import FaIcon from "../../../ui/icons/FaIcon";
import { IconColorTable } from "../../../ui/icons/IconColorTable";
import ScheduleDelta from "./ScheduleDelta";
import type { ScheduleSlot } from "./ScheduleEntries";
import type { OnSlotAction } from "./ScheduleViewProps";

type ScheduleTimelineItemProps = {
  slot: ScheduleSlot;
  variant: "planned" | "actual";
  /** Leaves the edge of the block before it visible. */
  isNarrow?: boolean;
  onAction?: OnSlotAction;
};

/**
 * Pixels for an hour. The rows of the grid have to be as high, or blocks drift away from their
 * hours.
 */
const hourHeight = 40;

/** A block in the grid of hours. */
export default function ScheduleTimelineItem({
  slot,
  variant,
  isNarrow,
  onAction,
}: ScheduleTimelineItemProps) {
  const isActual = variant === "actual";
  const range = isActual ? slot.startActual : slot.startPlanned;
  const [start, length] = TimeRanges.rangeToStartLen(range, slot.direction);
  // Written as a negation so that NaN draws no block either.
  if (!(length > 0)) return null;
  const { dispatch, data, color } = slot;
  const memo = asText((isActual && dispatch?.values?.memo) || data?.memo);
  // Tries the table first, then takes the color as written, then grey, so textOn has a background
  // to work with in each case.
  const background = IconColorTable.colorHex(color) ?? color ?? "#ddd";
  // 8.25-9 gives a top of 330 and a height of 30. React reads bare numbers here as pixels.
  const style = {
    top: start * hourHeight,
    height: length * hourHeight,
    width: `${isNarrow ? 70 : widthFor(length)}%`,
    background,
    color: textOn(background),
  };
  const label = (
    <>
      {isActual && Boolean(dispatch?.attachments?.length) && <FaIcon icon="fal fa-image" />} {slot.title}{" "}
      {memo} <ScheduleDelta value={range} direction={slot.direction} />
    </>
  );
  if (!isActual) {
    return (
      <div className="schedule-block" style={style}>
        {label}
      </div>
    );
  }
  return (
    <button
      type="button"
      className="plain-button schedule-block"
      style={style}
      onClick={() => onAction?.(slot, dispatch)}
    >
      {label}
    </button>
  );
}

/** Long blocks are wider, so that short ones stand out before them. */
function widthFor(hours: number): number {
  // 1.5 hours take 85 percent, 2 hours 90 and 5 hours 95.
  if (hours < 2) return 85;
  return hours < 5 ? 90 : 95;
}
