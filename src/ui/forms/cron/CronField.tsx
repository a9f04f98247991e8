import { useState } from "react";
import { useIntl } from "react-intl";
import FieldSelect from "../choice/FieldSelect";
import DayMaskField from "../dates/DayMaskField";
import TimeField from "../dates/TimeField";
import FieldInput from "../FieldInput";
import FieldRows from "../FieldRows";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import NumericField from "../text/NumericField";
import { type CronSchedule, cronOf, lastDay, proposedSchedule, readCron } from "./cronSchedule";
import { describeCron } from "./describeCron";

/** When something runs again and again. What the choices can't say is written as a cron expression. */
export default function CronField({ field, label, value, change, disabled, className }: FieldWidgetProps) {
  const { formatMessage } = useIntl();
  const text = asText(value);
  /** Whoever looks at another rhythm and goes back finds their time and days again. */
  const [known, setKnown] = useState(proposedSchedule);
  const schedule = readCron(text, known);
  const [isWritten, setWritten] = useState(false);
  /** What was written before a choice took its place. */
  const [former, setFormer] = useState<string>();
  const every = isWritten || (text && !schedule) ? "written" : schedule?.every;
  const meaning = text && describeCron(text);
  const set = (part: Partial<CronSchedule>) => {
    const next = { ...known, ...schedule, ...part };
    setKnown(next);
    change(field, cronOf(next));
  };

  const choices: Record<CronSchedule["every"] | "written", string> = {
    hour: formatMessage({ id: "field.cron.hour", defaultMessage: "Every hour" }),
    day: formatMessage({ id: "field.cron.day", defaultMessage: "Every day" }),
    week: formatMessage({ id: "field.cron.week", defaultMessage: "Every week" }),
    month: formatMessage({ id: "field.cron.month", defaultMessage: "Every month" }),
    written: formatMessage({ id: "field.cron.written", defaultMessage: "By a cron expression" }),
  };

  return (
    <FieldRows className={className}>
      <FieldSelect
        className="w50"
        field="every"
        label={label}
        value={every}
        options={Object.entries(choices).map(([choice, display]) => ({ value: choice, display }))}
        disabled={disabled}
        change={(_, chosen) => {
          setWritten(chosen === "written");
          if (every === "written") setFormer(text);
          if (chosen !== "written") set({ every: chosen as CronSchedule["every"] });
          else if (former !== undefined) change(field, former);
        }}
      />
      {every === "written" && (
        <FieldInput
          className="w50"
          label={choices.written}
          value={text}
          onChange={({ target }) => {
            // On its way the text can say what a choice says, too.
            setWritten(true);
            change(field, target.value);
          }}
          disabled={disabled}
          error={meaning === undefined}
          helperText={meaning}
        />
      )}
      {schedule && every === "month" && (
        <NumericField
          className="w25"
          field="day"
          label={formatMessage({ id: "programs.day", defaultMessage: "Day" })}
          value={schedule.day}
          config={{ isCount: true }}
          disabled={disabled}
          change={(_, day) => set({ day: Math.min(lastDay, Math.max(1, Number(day))) })}
        />
      )}
      {schedule && every !== "written" && every !== "hour" && (
        <TimeField
          className="w25"
          label={formatMessage({ id: "dispatch.time", defaultMessage: "Time of day" })}
          value={schedule.time}
          onPick={(time) => time !== undefined && set({ time })}
          disabled={disabled}
        />
      )}
      {schedule && every === "week" && (
        <DayMaskField
          field="days"
          label={formatMessage({ id: "schedules.days", defaultMessage: "Days" })}
          value={schedule.days}
          change={(_, days) => days && set({ days })}
          disabled={disabled}
        />
      )}
    </FieldRows>
  );
}
