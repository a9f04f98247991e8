import { Button, Dialog, DialogActions, ThemeProvider } from "@mui/material";
import { indigo, pink } from "@mui/material/colors";
import { DateCalendar } from "@mui/x-date-pickers/DateCalendar";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { themeSlot } from "../../core/server/themeSlot";
import type { Dayjs } from "../../core/support/dates/dates";
import { dialogName } from "../dialogs/dialogName";
import CalendarProvider from "../forms/dates/CalendarProvider";

type DatePickerDialogProps = {
  date?: Dayjs;
  onChoose: (date: Dayjs) => void;
  onClose: () => void;
};

/** A calendar over the page. It keeps its own colours, so that it reads well with any org's. */
export default function DatePickerDialog({ date, onChoose, onClose }: DatePickerDialogProps) {
  const { formatMessage } = useIntl();
  const [theme] = useState(() => themeSlot.value.createTheme(indigo[500], pink.A400));
  return (
    <ThemeProvider theme={theme}>
      <Dialog
        open
        onClose={onClose}
        slotProps={{
          paper: {
            ...dialogName(formatMessage({ id: "date.choose", defaultMessage: "Choose a date" })),
            // A week takes nearly all of a small phone.
            sx: { m: 2, maxWidth: "calc(100% - 32px)" },
          },
        }}
      >
        <CalendarProvider>
          <DateCalendar
            autoFocus
            sx={{ maxWidth: "100%" }}
            defaultValue={date}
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
    </ThemeProvider>
  );
}
