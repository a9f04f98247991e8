import { Button, IconButton } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import { Link } from "react-router";
import { useAppContext } from "../../core/server/useSession";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import { LanguageDateFormats } from "../../core/support/dates/LanguageDateFormats";
import { Platform } from "../../core/support/platform/Platform";
import DatePickerButton from "../../ui/dates/DatePickerButton";
import { isToday } from "../../ui/dates/dateSteps";
import FaIcon from "../../ui/icons/FaIcon";
import "./strips.css";

type WeekStripHeaderProps = {
  date: Dayjs;
  /** "browse" lets people pick any date; else the header names the month and shows `title`. */
  variant?: "browse" | "title";
  title?: string;
  jump: (days: number) => void;
  toToday: () => void;
  onChange?: (date: Dayjs) => void;
};

/** Moves the strip of days below it from week to week. */
export default function WeekStripHeader(props: WeekStripHeaderProps) {
  const { date, variant, title, jump, toToday, onChange } = props;
  const { formatMessage } = useIntl();
  const arrow = (days: number, label: string, icon: string) => (
    <IconButton aria-label={label} onClick={() => jump(days)}>
      <FaIcon icon={icon} />
    </IconButton>
  );
  return (
    <div className="strip-header">
      {arrow(
        -7,
        formatMessage({ id: "week.previous", defaultMessage: "Previous week" }),
        "fas fa-chevron-left",
      )}
      <div className="strip-month">{variant !== "browse" && <MonthLink date={date} />}</div>
      <div className="strip-title">
        {variant === "browse" ? (
          <DatePickerButton
            showToday
            date={date}
            format={LanguageDateFormats.formatForLang("weeklyHeader")}
            onChange={(chosen) => onChange?.(dayjs(chosen))}
          />
        ) : (
          title
        )}
      </div>
      <div className="strip-today">
        {!isToday(date) && (
          <Button onClick={toToday}>
            <FormattedMessage id="button.today" defaultMessage="Today" />
          </Button>
        )}
      </div>
      {arrow(7, formatMessage({ id: "week.next", defaultMessage: "Next week" }), "fas fa-chevron-right")}
    </div>
  );
}

/** Only the phone has the calendar to which the month leads. */
function MonthLink({ date }: { date: Dayjs }) {
  const { orgId } = useAppContext();
  const month = date.format(LanguageDateFormats.formatForLang("monthOnly"));
  return Platform.isMobile ? <Link to={`/${orgId}/program-calendar`}>{month}</Link> : month;
}
