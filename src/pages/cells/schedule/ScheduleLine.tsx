/*
 * Draws a slot as a button with its colour, title, memo and hours. The planned variant reads the
 * plan alone; the merged one adds a status icon and prefers the hours and memo of the dispatch,
 * falling back to the plan's. A click hands the slot to the caller, together with the dispatch if
 * the variant is merged.
 */
import { TimeRanges } from "../../../core/support/dates/TimeRanges";
import { asText } from "../../../expressions/templates/asText";
import ColorSwatch from "../../../ui/icons/ColorSwatch";
import FaIcon from "../../../ui/icons/FaIcon";
import { classNames } from "../../../ui/layout/classNames";
import { useOffersEntry } from "../useOffersEntry";
import type { ScheduleSlot } from "./ScheduleEntries";
import type { OnSlotAction, ScheduleVariant, SlotIcons } from "./ScheduleViewProps";
import { isDone, startDifference, statusIcon } from "./slotTexts";

type ScheduleLineProps = {
  slot: ScheduleSlot;
  variant: ScheduleVariant;
  icons?: SlotIcons;
  compact?: boolean;
  onAction: OnSlotAction;
};

/** One activity of the day. */
export default function ScheduleLine({ slot, variant, icons, compact, onAction }: ScheduleLineProps) {
  const isOffered = useOffersEntry(slot.tracker);
  const isMerged = variant === "merged";
  const { dispatch, startPlanned, startActual, prefix, data } = slot;
  // An activity that was done without being planned has no line in the plan. The return has to
  // stay below the hook, which must run on every render.
  if (!isMerged && !startPlanned) return null;
  // Also decides below whether the line can be clicked when its tracker is not offered.
  const done = isMerged ? dispatch : undefined;
  // Planned for 8-9 and done at 9.5-10.5, the merged line shows the latter, with "→1.5h" before
  // it.
  const hours = (isMerged && startActual) || startPlanned;
  const memo = asText((isMerged && dispatch?.values?.memo) || data?.memo);
  const difference = isMerged && startDifference(slot);
  const times = (
    <span className="schedule-line-times">
      {difference && <span className="text-muted">{difference}</span>}
      <span>{hours && TimeRanges.range(hours, prefix)}</span>
    </span>
  );
  // An undefined aria-pressed is left out, so a line of the plan is no toggle to a screen reader.
  return (
    <button
      type="button"
      className={classNames("plain-button schedule-line", compact && "schedule-line-compact")}
      aria-pressed={isMerged ? Boolean(dispatch && isDone(slot)) : undefined}
      disabled={!isOffered && !done}
      onClick={() => onAction(slot, done)}
    >
      <span className="schedule-line-text">
        {isMerged && <FaIcon icon={statusIcon(slot, icons)} className="fa-fw" />}
        <ColorSwatch color={slot.color} />
        {slot.icon && <FaIcon icon={slot.icon} className="fa-fw" />}
        <span className="text-truncate" dir="auto">
          {slot.title} {memo && <span className="text-muted">{memo}</span>}
        </span>
        {compact && Boolean(dispatch?.attachments?.length) && <FaIcon icon="fal fa-image" />}
      </span>
      {times}
    </button>
  );
}
