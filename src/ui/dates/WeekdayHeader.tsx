import { dayjs } from "../../core/support/dates/dates";

/** The row of weekdays over a month's table, in the order of the language's week. */
export default function WeekdayHeader() {
  return (
    <thead className="weekday-header">
      <tr>
        {dayjs.weekdaysShort(true).map((name) => (
          <th key={name} scope="col">
            {name}
          </th>
        ))}
      </tr>
    </thead>
  );
}
