import { memo, useState } from "react";
import { useIntl } from "react-intl";
import { machineFormat } from "../../core/support/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { classNames } from "../../ui/components/classNames";
import { isToday } from "../../ui/components/dateSteps";
import FaIcon from "../../ui/components/FaIcon";
import DispatchMiniList from "./DispatchMiniList";
import type { MonthDay } from "./monthDays";
import NewDispatchLauncher from "./NewDispatchLauncher";

export type MonthCellProps = {
  day: MonthDay;
  /** The month shown, "YYYY-MM". */
  month: string;
  isActive: boolean;
  dispatches?: readonly Dispatch[];
  /** Room for more lines, and a way to write something for that day. */
  large?: boolean;
  onSelect: (day: MonthDay) => void;
};

/** One day of the month grid. */
export default memo(function MonthCell(props: MonthCellProps) {
  const { day, month, isActive, dispatches, large, onSelect } = props;
  const [isWriting, setWriting] = useState(false);
  const { formatMessage } = useIntl();
  const isOff = machineFormat(day.date, "YYYY-MM") !== month;
  const write = large
    ? (event: React.SyntheticEvent) => {
        event.preventDefault();
        setWriting(true);
      }
    : undefined;
  return (
    <td
      className={classNames("month-cell", isOff && "off", isActive && "active")}
      onDoubleClick={write}
      onContextMenu={write}
    >
      <button
        type="button"
        className="plain-button month-day"
        aria-pressed={isActive}
        aria-label={day.date.format("dddd, LL")}
        onClick={() => onSelect(day)}
      >
        <span className={isToday(day.date) ? "today date" : "date"}>{day.label}</span>
        <DispatchMiniList
          ls={dispatches}
          limit={large ? 6 : 3}
          entryClass={large ? undefined : "mini-boxed"}
        />
      </button>
      {large && isActive && (
        <button
          type="button"
          className="plain-button month-add"
          aria-label={formatMessage({ id: "calendar.new", defaultMessage: "New entry" })}
          onClick={write}
        >
          <FaIcon icon="far fa-plus" />
        </button>
      )}
      {isWriting && <NewDispatchLauncher active date={day.key} close={() => setWriting(false)} />}
    </td>
  );
});
