import type { KeyboardEvent, PointerEvent } from "react";
import { type MessageDescriptor, useIntl } from "react-intl";
import { saveByKey } from "../../ui/keyboard/saveByKey";
import { followPointer } from "./followPointer";
import WeekGrid from "./WeekGrid";
import { dayWidth, hourHeight, placeOf } from "./weekPlace";
import { drawnWindow, moveWindow, type WeekSelection, type WindowEdge, windowText } from "./weekWindow";

/** What can be taken hold of, by the pointer or by the arrow keys. */
const grips: Record<WindowEdge, MessageDescriptor> = {
  all: { id: "console.hours-move", defaultMessage: "Move the opening hours" },
  top: { id: "console.hours-start", defaultMessage: "Start time" },
  bottom: { id: "console.hours-end", defaultMessage: "End time" },
  left: { id: "console.hours-first-day", defaultMessage: "First day" },
  right: { id: "console.hours-last-day", defaultMessage: "Last day" },
};

const arrows: Record<string, { days?: number; hours?: number }> = {
  ArrowUp: { hours: -0.5 },
  ArrowDown: { hours: 0.5 },
  ArrowLeft: { days: -1 },
  ArrowRight: { days: 1 },
};

type Props = { hours: WeekSelection; onChange: (hours: WeekSelection) => void; onSave: () => void };

/** The window that is being edited: it can be drawn anew, moved, and moved by each of its sides. */
export default function EditedWindow({ hours, onChange, onSave }: Props) {
  const { formatMessage } = useIntl();

  const press = (edge: WindowEdge) => (event: KeyboardEvent) => {
    const by = arrows[event.key];
    if (!by) return;
    event.preventDefault();
    onChange(moveWindow(hours, edge, by));
  };

  const draw = (event: PointerEvent<HTMLDivElement>) => {
    if (event.target !== event.currentTarget) return;
    const { left, top } = event.currentTarget.getBoundingClientRect();
    const from = { day: (event.clientX - left) / dayWidth, hour: (event.clientY - top) / hourHeight };
    const drawTo = (x: number, y: number) =>
      onChange(drawnWindow(from, { day: from.day + x / dayWidth, hour: from.hour + y / hourHeight }));
    drawTo(0, 0);
    followPointer(event, drawTo);
  };

  return (
    // The focus stays here after drawing, so that Ctrl+S saves the hours.
    <WeekGrid className="is-edited" tabIndex={-1} onPointerDown={draw} onKeyDown={saveByKey(onSave)}>
      <div className="edited-window" style={placeOf(hours)}>
        {(Object.keys(grips) as WindowEdge[]).map((edge) => (
          <button
            key={edge}
            type="button"
            className={`window-grip is-${edge}`}
            aria-label={formatMessage(grips[edge])}
            aria-description={windowText(hours)}
            onKeyDown={press(edge)}
            onPointerDown={(event) => {
              const before = hours;
              followPointer(event, (x, y) =>
                onChange(moveWindow(before, edge, { days: Math.round(x / dayWidth), hours: y / hourHeight })),
              );
            }}
          />
        ))}
      </div>
    </WeekGrid>
  );
}
