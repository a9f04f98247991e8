import { Box, IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";

type CalendarButtonsProps = {
  /** Missing where a swipe does it, or nothing comes before and after. */
  onStep?: (step: 1 | -1) => void;
  /** Missing where today is shown. */
  onToday?: () => void;
  /** Of the mode that is on. */
  icon: string;
  onSwitch: () => void;
};

/** What stands beside the title of a calendar that shows one thing at a time. */
export default function CalendarButtons({ onStep, onToday, icon, onSwitch }: CalendarButtonsProps) {
  const { formatMessage } = useIntl();
  return (
    <Box sx={{ display: "flex", justifyContent: "flex-end", minWidth: 100 }}>
      {/* It comes and goes: behind the arrows, it would take their place under the mouse. */}
      {onToday && (
        <IconButton
          aria-label={formatMessage({ id: "button.today", defaultMessage: "Today" })}
          color="primary"
          onClick={onToday}
        >
          <FaIcon icon="far fa-calendar-day" />
        </IconButton>
      )}
      {onStep && (
        <>
          <IconButton
            aria-label={formatMessage({ id: "date.previous", defaultMessage: "Previous" })}
            onClick={() => onStep(-1)}
          >
            <FaIcon icon="far fa-chevron-left" />
          </IconButton>
          <IconButton
            aria-label={formatMessage({ id: "date.next", defaultMessage: "Next" })}
            onClick={() => onStep(1)}
          >
            <FaIcon icon="far fa-chevron-right" />
          </IconButton>
        </>
      )}
      <IconButton
        data-one-press
        aria-label={formatMessage({ id: "calendar.switch", defaultMessage: "Switch view" })}
        onClick={onSwitch}
      >
        <FaIcon icon={`far fa-${icon}`} />
      </IconButton>
    </Box>
  );
}
