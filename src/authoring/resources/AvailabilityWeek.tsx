import type { PointerEvent } from "react";
import { useIntl } from "react-intl";
import { dayjs } from "../../core/support/dates";
import { unnamedWindow } from "./AvailabilityItem";
import type { ResourceAvailability } from "./AvailabilityService";
import EditedWindow from "./EditedWindow";
import { followPointer } from "./followPointer";
import { dayWidth, hourHeight, placeOf } from "./weekPlace";
import { drawnWindow, readWindow, type WeekSelection } from "./weekWindow";

const days = [0, 1, 2, 3, 4, 5, 6];
const hours = Array.from({ length: 24 }, (_, hour) => hour);

type Props = {
  windows: readonly ResourceAvailability[];
  selectedId?: string;
  onSelect: (id?: string) => void;
  /** The hours that are being edited; then nothing else is drawn. */
  edited?: WeekSelection;
  onChange: (hours: WeekSelection) => void;
};

/** A resource's windows in the week, from Sunday to Saturday as booking counts the days. */
export default function AvailabilityWeek({ windows, selectedId, onSelect, edited, onChange }: Props) {
  const { formatMessage } = useIntl();

  const draw = (event: PointerEvent<HTMLDivElement>) => {
    if (!edited || event.target !== event.currentTarget) return;
    const { left, top } = event.currentTarget.getBoundingClientRect();
    const from = { day: (event.clientX - left) / dayWidth, hour: (event.clientY - top) / hourHeight };
    const drawTo = (x: number, y: number) =>
      onChange(drawnWindow(from, { day: from.day + x / dayWidth, hour: from.hour + y / hourHeight }));
    drawTo(0, 0);
    followPointer(event, drawTo);
  };

  return (
    <section
      className="availability-week"
      dir="ltr"
      aria-label={formatMessage({ id: "console.week", defaultMessage: "Opening hours of the week" })}
    >
      <div className="week-days">
        {days.map((day) => (
          <span key={day}>{dayjs().day(day).format("ddd")}</span>
        ))}
      </div>
      <div className="week-hours">
        {hours.map((hour) => (
          <span key={hour}>{`${String(hour).padStart(2, "0")}:00`}</span>
        ))}
      </div>
      <div className={edited ? "week-grid is-edited" : "week-grid"} onPointerDown={draw}>
        {edited ? (
          <EditedWindow hours={edited} onChange={onChange} />
        ) : (
          windows.map((window) => {
            const place = readWindow(window.timeExpression);
            return (
              place && (
                <button
                  key={window.id}
                  type="button"
                  className="week-window"
                  aria-pressed={window.id === selectedId}
                  style={placeOf(place)}
                  onClick={() => onSelect(window.id ?? undefined)}
                >
                  {window.name || unnamedWindow}
                </button>
              )
            );
          })
        )}
      </div>
    </section>
  );
}
