import type { Ref } from "react";
import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import { useToday } from "../../core/support/dates/useToday";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import WeekdayHeader from "../../ui/dates/WeekdayHeader";
import { classNames } from "../../ui/layout/classNames";
import MonthCell from "./MonthCell";
import type { MonthDay } from "./monthDays";
import { walkDays } from "./walkDays";

type MonthGridProps = {
  weeks: readonly MonthDay[][];
  /** Days of other months step back. */
  month: Dayjs;
  /** The chosen day's key. */
  chosen?: string;
  /** The dispatches by their days' keys. */
  byDay: ReadonlyMap<string, Dispatch[]>;
  large?: boolean;
  onSelect: (day: Dayjs) => void;
  ref?: Ref<HTMLTableElement>;
};

/** Weeks as rows of days. The Tab key leads to one day, the arrow keys from there to all others. */
export default function MonthGrid(props: MonthGridProps) {
  const { weeks, month, chosen, byDay, large, onSelect, ref } = props;
  const monthKey = machineFormat(month, "YYYY-MM-");
  const today = machineFormat(useToday());
  const keys = weeks.flat().map(({ key }) => key);
  const entry = [chosen, today].find((key) => key && keys.includes(key)) ?? keys[0];
  return (
    <table
      ref={ref}
      className={classNames("month-grid", large && "large", weeks.length === 1 && "one-week")}
      onKeyDown={walkDays}
    >
      <WeekdayHeader />
      <tbody>
        {weeks.map((week) => (
          <tr key={week[0]?.key}>
            {week.map((day) => (
              <MonthCell
                key={day.key}
                day={day}
                isOff={!day.key.startsWith(monthKey)}
                isToday={day.key === today}
                isActive={day.key === chosen}
                isEntry={day.key === entry}
                dispatches={byDay.get(day.key)}
                large={large}
                onSelect={onSelect}
              />
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  );
}
