import type { FieldRef, PickerChangeHandlerContext } from "@mui/x-date-pickers/models";
import { type FocusEvent, type KeyboardEvent, useRef } from "react";
import type { Dayjs } from "../../../core/support/dates/dates";
import { useFollowedState } from "../useFollowedState";

type Context = PickerChangeHandlerContext<unknown>;
type Report = (value: Dayjs | null) => void;

/**
 * A date or time on its way. On the way to the 31st somebody types a 3, and to 2026 a 2: what is typed counts once
 * the field is left, what is tapped in the calendar at once.
 */
export function usePickDraft(value: Dayjs | null, onPick: Report, onType?: Report) {
  const [draft, setDraft] = useFollowedState(value?.valueOf(), () => ({ pick: value, isUnfinished: false }));
  const fieldRef = useRef<FieldRef<Dayjs | null>>(null);

  function finish(pick: Dayjs | null) {
    // Pickers report a date that lacks its year as none at all.
    const isHalfTyped = !pick && fieldRef.current?.getSections().some((section) => section.value);
    const isUnfinished = isHalfTyped || !isFinished(pick);
    setDraft({ pick, isUnfinished });
    if (!isUnfinished && pick?.valueOf() !== value?.valueOf()) onPick(pick);
  }

  return {
    isUnfinished: draft.isUnfinished,
    fieldRef,
    picker: {
      value: draft.pick,
      onChange: (pick: Dayjs | null) => {
        setDraft({ pick, isUnfinished: false });
        onType?.(pick);
      },
      onAccept: (pick: Dayjs | null, { source }: Context) => source === "view" && finish(pick),
    },
    frame: {
      onBlur: ({ currentTarget, target, relatedTarget }: FocusEvent) => {
        const isWithin = (element: Element | null) => currentTarget.contains(element);
        if (isWithin(target) && !isWithin(relatedTarget)) finish(draft.pick);
      },
      // Enter and Ctrl+S save the form around the field.
      onKeyDown: ({ key, ctrlKey, metaKey }: KeyboardEvent) => {
        if (key === "Enter" || ctrlKey || metaKey) finish(draft.pick);
      },
    },
  };
}

function isFinished(pick: Dayjs | null): boolean {
  return pick === null || (pick.isValid() && pick.year() >= 1000);
}
