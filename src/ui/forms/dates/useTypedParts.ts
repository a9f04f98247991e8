import type { FieldRef } from "@mui/x-date-pickers/models";
import { type FormEvent, type KeyboardEvent, type RefObject, useRef } from "react";
import { type Dayjs, dayjs } from "../../../core/support/dates/dates";
import { DateWords } from "./DateWords";
import { monthNamed, monthsFrom } from "./monthNames";

/**
 * Has the field of a date or time take what people type between its parts ("3. 5. 1985", "1:30"), and a month in letters
 * once it can't be another. For the element around the field.
 */
export function useTypedParts(fieldRef: RefObject<FieldRef<Dayjs | null> | null>) {
  /** In the part that has the focus. */
  const typed = useRef("");
  const forget = () => {
    typed.current = "";
  };

  /** What the field is to understand in place of a text. */
  function translate(text: string): string {
    const { current: field } = fieldRef;
    const place = field?.getActiveSectionIndex() ?? -1;
    const sections = field?.getSections() ?? [];
    const hasLetters = /\p{L}/u.test(typed.current);
    const isMonth = sections[place]?.type === "month" && (hasLetters || /\p{L}/u.test(text));
    const isBetween = !/[\p{L}\p{M}\p{N}]/u.test(text);
    if (!isMonth) {
      if (isBetween && typed.current && place < sections.length - 1) field?.setSelectedSections(place + 1);
      // The rest of a month's name may still come.
      typed.current += text.replace(/\P{N}/gu, "");
      return isBetween ? nothing : text;
    }

    const language = dayjs.locale();
    const longer = typed.current + text;
    if (monthsFrom(longer, language).length > 0) typed.current = longer;
    const [month, ...others] = monthsFrom(typed.current, language);
    const named = isBetween || others.length === 0 ? monthNamed(typed.current, language) : undefined;
    if (month === undefined) return nothing;
    if (named !== undefined) return String(named + 1).padStart(2, "0");
    DateWords.typed = typed.current;
    return typed.current;
  }

  return {
    onFocus: forget,
    onKeyDownCapture: (event: KeyboardEvent) => {
      const { key, target } = event;
      if (/^(Arrow|Backspace|Delete)/.test(key)) forget();
      const { current: field } = fieldRef;
      const place = field?.getActiveSectionIndex() ?? -1;
      if (place < 0 || !/^Arrow(Left|Right)$/.test(key)) return;
      if (getComputedStyle(target as Element).direction !== "rtl") return;
      // Pickers lead these keys the way of other languages.
      event.preventDefault();
      event.stopPropagation();
      const next = place + (key === "ArrowLeft" ? 1 : -1);
      if (field?.getSections()[next]) field.setSelectedSections(next);
    },
    onInputCapture: ({ target }: FormEvent) => {
      const part = target as HTMLElement;
      if (part.textContent) part.textContent = translate(part.textContent);
    },
    onInput: () => {
      DateWords.typed = undefined;
    },
  };
}

/** No part of a date or time begins so. */
const nothing = "?";
