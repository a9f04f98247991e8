import { LocalizationProvider } from "@mui/x-date-pickers/LocalizationProvider";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import { LocalizedPickerDateUtils } from "../../../core/start/LocalizedPickerDateUtils";
import { useLatest } from "../../../core/support/state/useLatest";
import { pickerTexts } from "./pickerTexts";

/** Has the calendars within speak the person's language. */
export default function CalendarProvider({ children }: { children: ReactNode }) {
  const { locale } = useIntl();
  const { data: texts } = useLatest(() => pickerTexts(locale), [locale]);
  return (
    <LocalizationProvider dateAdapter={LocalizedPickerDateUtils} adapterLocale={locale} localeText={texts}>
      {children}
    </LocalizationProvider>
  );
}
