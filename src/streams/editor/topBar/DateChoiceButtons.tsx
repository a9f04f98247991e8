import { Button, ButtonGroup } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { useCalendarDay } from "../../../core/support/dates/useToday";
import { quickDate } from "./quickDates";

type DateChoiceButtonsProps = {
  /** "today", or how many days, weeks or months away: "-1 d", "+2 w". */
  config?: readonly string[];
  date: string;
  onChange: (date: string) => void;
};

const standard = ["-1 d", "today"];

const datesOf = (entries: readonly string[]) => entries.flatMap((entry) => quickDate(`${entry}`) ?? []);

/** On a phone, there is room for two or three. */
const showChosen = (row: HTMLElement | null) =>
  row?.querySelector('[aria-pressed="true"]')?.scrollIntoView({ block: "nearest", inline: "nearest" });

/** The few days that a tracker's entry can have. */
export default function DateChoiceButtons({ config, date, onChange }: DateChoiceButtonsProps) {
  // An editor can stay open over midnight.
  useCalendarDay();
  const given = datesOf(Array.isArray(config) ? config : []);
  // A list that was emptied, or that nobody can read, leaves no day to choose.
  const choices = given.length > 0 ? given : datesOf(standard);
  return (
    <ButtonGroup ref={showChosen} size="small" variant="outlined" sx={{ minWidth: 0, overflowX: "auto" }}>
      {choices.map(({ date: day, label, count }) => (
        <Button
          key={day}
          aria-pressed={day === date}
          onClick={() => onChange(day)}
          sx={{ minHeight: 36, flex: "none", bgcolor: day === date ? "#eee" : undefined }}
        >
          <FormattedMessage {...label} values={{ count }} />
        </Button>
      ))}
    </ButtonGroup>
  );
}
