import { unnamedWindow } from "./AvailabilityItem";
import type { ResourceAvailability } from "./AvailabilityService";
import WeekGrid from "./WeekGrid";
import { placeOf } from "./weekPlace";
import { readWindow } from "./weekWindow";

type Props = {
  windows: readonly ResourceAvailability[];
  selectedId?: string;
  onSelect: (id?: string) => void;
};

/** A resource's windows in the week. */
export default function AvailabilityWeek({ windows, selectedId, onSelect }: Props) {
  return (
    <WeekGrid>
      {windows.map((window) => {
        const place = readWindow(window.timeExpression);
        return (
          place && (
            <button
              key={window.id}
              type="button"
              className="week-window"
              aria-pressed={window.id === selectedId}
              style={placeOf(place)}
              onClick={() => onSelect(window.id)}
            >
              {window.name || unnamedWindow}
            </button>
          )
        );
      })}
    </WeekGrid>
  );
}
