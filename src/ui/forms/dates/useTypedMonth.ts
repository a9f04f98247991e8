import type { FieldRef } from "@mui/x-date-pickers/models";
import { type FormEvent, type KeyboardEvent, type RefObject, useRef } from "react";
import { type Dayjs, dayjs } from "../../../core/support/dates";
import { DateWords } from "./DateWords";
import { monthNamed, monthsFrom } from "./monthNames";

/** Has a date's field take the month that is typed in letters once it can't be another. For the element around it. */
export function useTypedMonth(fieldRef: RefObject<FieldRef<Dayjs | null> | null>) {
  const typed = useRef("");
  const forget = () => {
    typed.current = "";
  };

  function isMonth(): boolean {
    const { current: field } = fieldRef;
    const section = field?.getSections()[field.getActiveSectionIndex() ?? -1];
    return section?.type === "month";
  }

  return {
    onFocus: forget,
    onKeyDownCapture: ({ key }: KeyboardEvent) => {
      if (/^(Arrow|Backspace|Delete)/.test(key)) forget();
    },
    onInputCapture: ({ target }: FormEvent) => {
      const place = target as HTMLElement;
      const text = place.textContent;
      if (!isMonth() || !text || /\p{N}/u.test(text)) return forget();
      const language = dayjs.locale();
      const all = [typed.current + text, text].find((letters) => monthsFrom(letters, language).length > 0);
      typed.current = all ?? typed.current;
      if (!typed.current) return;
      const months = monthsFrom(typed.current, language);
      const isEnded = /^[\s.,]+$/.test(text);
      const month =
        months.length === 1 ? months[0] : isEnded ? monthNamed(typed.current, language) : undefined;
      // The field understands figures in every language, and goes on to its next part.
      if (month !== undefined) place.textContent = String(month + 1).padStart(2, "0");
      else {
        DateWords.typed = typed.current;
        place.textContent = typed.current;
      }
    },
    onInput: () => {
      DateWords.typed = undefined;
    },
  };
}
