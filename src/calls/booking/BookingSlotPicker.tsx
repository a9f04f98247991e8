import { Alert, Button, CircularProgress } from "@mui/material";
import { useRef } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import type { Dayjs } from "../../core/support/dates/dates";
import { TimeRanges } from "../../core/support/dates/TimeRanges";
import AddressNote from "../../dispatch/address/AddressNote";
import type { EntryAddress, ReadyAddress } from "../../dispatch/address/entryAddress";
import UserNameText from "../../people/users/UserNameText";
import DateNavigator from "../../ui/dates/DateNavigator";
import { useBackKey } from "../../ui/dialogs/backKey";
import { takeLostFocus } from "../../ui/focus/lostFocus";
import { useLastingState } from "../../ui/layout/thrownPage";
import type { BookingProblem } from "./appointmentSender";
import { BookingAvailability, type BookingOptions } from "./BookingAvailability";
import { walkHours } from "./walkHours";

type BookingSlotPickerProps = {
  /** While an appointment is saved, and after one was refused, the moment at which it begins. */
  day: Dayjs;
  options: BookingOptions;
  /** Whom the appointment is for, and who is booked. */
  people: readonly string[];
  /** Who will read it. */
  address: EntryAddress;
  isSaving: boolean;
  /** Why the last try booked nothing. */
  problem?: BookingProblem;
  onMove: (day: Dayjs) => void;
  onBook: (slot: number, address: ReadyAddress) => void;
  onCancel: () => void;
};

/** The day that was pressed has gone. In a low window it stood further down than the day's name and its hours. */
function beginAtFirst(times: HTMLElement | null): void {
  takeLostFocus(times?.querySelector("button") ?? null);
  times?.previousElementSibling?.scrollIntoView({ block: "nearest" });
}

const labelOf = (slot: number) => TimeRanges.decimalToTime(slot, 1);

/** The free half hours of a day. Choosing one books nothing yet. */
export default function BookingSlotPicker(props: BookingSlotPickerProps) {
  const { day, options, people, address, isSaving, problem, onMove, onBook, onCancel } = props;
  const [chosen, setChosen] = useLastingState<number | undefined>("booked hour", undefined);
  const place = useRef<HTMLDivElement>(null);
  useBackKey(!isSaving, place, onCancel);
  const others = [...new Set(people)].filter((id) => id !== AppContext.userId);
  const slots = BookingAvailability.slotsOf(options, day);
  const tried = day.hour() + day.minute() / 60;
  const picked = isSaving ? tried : slots.find((slot) => slot === chosen);
  return (
    <div ref={place} className="booking-day">
      <fieldset disabled={isSaving} className="booking-frame" onKeyDown={walkHours}>
        <DateNavigator
          date={day}
          duration="day"
          alignDate="day"
          change={(next) => {
            // The hour was chosen for the other day.
            setChosen(undefined);
            onMove(next);
          }}
        />
        {slots.length === 0 ? (
          <p className="booking-none">{options.display}</p>
        ) : (
          <div ref={beginAtFirst} className="booking-slots">
            {slots.map((slot) => (
              <Button
                key={slot}
                disabled={isSaving}
                variant={slot === picked ? "contained" : "outlined"}
                aria-pressed={slot === picked}
                onClick={() => setChosen(slot)}
              >
                {labelOf(slot)}
              </Button>
            ))}
          </div>
        )}
      </fieldset>
      {others.length > 0 && (
        <p className="booking-people">
          <FormattedMessage id="title.participants" defaultMessage="Participants" />
          {others.map((id) => (
            <UserNameText key={id} id={id} />
          ))}
        </p>
      )}
      <AddressNote address={address} />
      <div className="booking-actions">
        {problem && !isSaving && (picked ?? tried) === tried && (
          <Alert severity="error">
            {problem === "taken" ? (
              <FormattedMessage
                id="booking.refused"
                defaultMessage="This time can’t be booked any more. Please choose another one."
              />
            ) : (
              <FormattedMessage id="booking.failed" defaultMessage="Nothing was booked. Please try again." />
            )}
          </Alert>
        )}
        {isSaving && (
          <p role="status" className="booking-saving">
            <CircularProgress size={18} color="inherit" />
            <FormattedMessage id="booking.saving" defaultMessage="Your appointment is being saved …" />
          </p>
        )}
        <Button disabled={isSaving} onClick={onCancel}>
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </Button>
        {picked !== undefined && (
          <Button
            variant="contained"
            disabled={isSaving || address.state !== "ready"}
            onClick={() => address.state === "ready" && onBook(picked, address)}
          >
            <FormattedMessage
              id="schedule.confirm"
              defaultMessage="Confirm {time}"
              values={{ time: labelOf(picked) }}
            />
          </Button>
        )}
      </div>
    </div>
  );
}
