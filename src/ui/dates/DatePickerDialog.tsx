import { Button, Dialog, DialogActions } from "@mui/material";
import { DateCalendar } from "@mui/x-date-pickers/DateCalendar";
import { FormattedMessage, useIntl } from "react-intl";
import type { Dayjs } from "../../core/support/dates/dates";
import { dialogName } from "../dialogs/dialogName";
import CalendarProvider from "../forms/dates/CalendarProvider";

type DatePickerDialogProps = {
  date?: Dayjs | null;
  /** The page that an empty calendar opens at. */
  opensAt?: Dayjs;
  openTo?: "day" | "month" | "year";
  minDate?: Dayjs;
  maxDate?: Dayjs;
  onChoose: (date: Dayjs) => void;
  onClose: () => void;
};

/** A calendar over the page. */
export default function DatePickerDialog(props: DatePickerDialogProps) {
  const { date, opensAt, openTo = "day", minDate, maxDate, onChoose, onClose } = props;
  const { formatMessage } = useIntl();
  return (
    <Dialog
      open
      onClose={onClose}
      slotProps={{
        paper: {
          ...dialogName(formatMessage({ id: "date.choose", defaultMessage: "Choose a date" })),
          // A week takes nearly all of a small phone, a month nearly all of a low window.
          sx: { m: 2, maxWidth: "calc(100% - 32px)", maxHeight: "calc(100% - 32px)" },
        },
      }}
    >
      <CalendarProvider>
        <DateCalendar
          autoFocus
          sx={{ maxWidth: "100%", overflowY: "auto" }}
          defaultValue={date}
          referenceDate={opensAt}
          openTo={openTo}
          views={openTo === "day" ? ["year", "day"] : ["year", "month", "day"]}
          minDate={minDate}
          maxDate={maxDate}
          onChange={(chosen: Dayjs | null, step) => {
            // A chosen year or month only turns the page.
            if (!chosen || step !== "finish") return;
            onClose();
            onChoose(chosen);
          }}
        />
      </CalendarProvider>
      <DialogActions>
        <Button onClick={onClose}>
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </Button>
      </DialogActions>
    </Dialog>
  );
}
