import { memo, type SyntheticEvent, useState } from "react";
import type { Dayjs } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { classNames } from "../../ui/layout/classNames";
import DispatchMiniList from "./DispatchMiniList";
import type { MonthDay } from "./monthDays";
import NewDispatchLauncher from "./NewDispatchLauncher";

type MonthCellProps = {
  day: MonthDay;
  /** The day belongs to the month beside. */
  isOff: boolean;
  isToday: boolean;
  isActive: boolean;
  /** The Tab key leads here. */
  isEntry: boolean;
  dispatches?: readonly Dispatch[];
  /** Room for more lines, and two clicks write something for that day. */
  large?: boolean;
  onSelect: (day: Dayjs) => void;
};

/** One day of the month grid. */
export default memo(function MonthCell(props: MonthCellProps) {
  const { day, isOff, isToday, isActive, isEntry, dispatches, large, onSelect } = props;
  const [isWriting, setWriting] = useState(false);
  const write = (event: SyntheticEvent) => {
    event.preventDefault();
    setWriting(true);
  };
  return (
    <td
      className={classNames("month-cell", isOff && "off", isActive && "active")}
      onDoubleClick={large ? write : undefined}
      onContextMenu={large ? write : undefined}
    >
      <button
        type="button"
        className="plain-button month-day"
        tabIndex={isEntry ? 0 : -1}
        aria-pressed={isActive}
        aria-current={isToday ? "date" : undefined}
        onClick={() => onSelect(day.date)}
      >
        <span className="visually-hidden">{day.date.format("dddd, LL")}</span>
        <span aria-hidden className={isToday ? "today date" : "date"}>
          {day.label}
        </span>
        <DispatchMiniList
          ls={dispatches}
          limit={large ? 6 : 3}
          entryClass={large ? undefined : "mini-boxed"}
        />
      </button>
      {isWriting && <NewDispatchLauncher active date={day.key} close={() => setWriting(false)} />}
    </td>
  );
});
