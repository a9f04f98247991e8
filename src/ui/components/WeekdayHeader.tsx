import { useState } from "react";
import { dayjs } from "../../core/support/dates";

/** The row of weekdays over a month's table, Sunday first. */
export default function WeekdayHeader() {
  const [names] = useState(() => dayjs.localeData().weekdaysShort());
  return (
    <thead className="weekday-header">
      <tr>
        {names.map((name) => (
          <th key={name} scope="col">
            {name}
          </th>
        ))}
      </tr>
    </thead>
  );
}
