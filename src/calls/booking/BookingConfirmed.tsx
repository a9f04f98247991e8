import { Button } from "@mui/material";
import { useId } from "react";
import { FormattedMessage } from "react-intl";
import type { Dayjs } from "../../core/support/dates/dates";
import FaIcon from "../../ui/icons/FaIcon";

/** In a low window, the hour that was pressed stood further down. */
const bringIntoView = (confirmed: HTMLElement | null) => confirmed?.scrollIntoView({ block: "nearest" });

type BookingConfirmedProps = { start: Dayjs; onClose?: () => void };

export default function BookingConfirmed({ start, onClose }: BookingConfirmedProps) {
  const id = useId();
  return (
    <div ref={bringIntoView} className="booking-confirmed">
      <FaIcon icon="far fa-calendar-check" className="booking-confirmed-icon" />
      <div id={id}>
        <p>
          <FormattedMessage id="date.confirmed" defaultMessage="Date confirmed" />
        </p>
        <h2>{start.format("lll")}</h2>
      </div>
      {/* Whoever goes by ear comes to the button, and would hear only its name. */}
      <Button variant="contained" autoFocus aria-describedby={id} onClick={onClose}>
        <FormattedMessage id="button.close" defaultMessage="Close" />
      </Button>
    </div>
  );
}
