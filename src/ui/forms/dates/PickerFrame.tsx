import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import { LocalizationProvider } from "@mui/x-date-pickers/LocalizationProvider";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import { dayjs } from "../../../core/support/dates";

/** What the date and time pickers need around them: the language's dates and a cancel button that says so. */
export default function PickerFrame({ children }: { children: ReactNode }) {
  const intl = useIntl();
  const cancel = intl.formatMessage({ id: "button.cancel", defaultMessage: "Cancel" });
  return (
    <LocalizationProvider
      dateAdapter={AdapterDayjs}
      adapterLocale={dayjs.locale()}
      localeText={{ cancelButtonLabel: cancel }}
    >
      {children}
    </LocalizationProvider>
  );
}
