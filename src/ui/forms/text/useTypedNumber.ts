import { typeableNumber, typedNumber } from "../../../core/support/numbers/numbers";
import { useFollowedState } from "../useFollowedState";

/**
 * The text of a number's field, and what to call as it is typed; reports nothing for what is no number, beside the text
 * itself. The text stays as typed ("1," on the way to "1,5") while the value is what it stands for.
 */
export function useTypedNumber(
  value: string,
  report: (settled: string | undefined, typed: string) => void,
  unit?: string,
): [text: string, type: (text: string) => void] {
  const [text, setText] = useFollowedState<string, string>(value, (stored, typed) =>
    typed !== undefined && isSame(typedNumber(typed, unit) ?? typed, stored) ? typed : typeableNumber(stored),
  );
  return [
    text,
    (typed) => {
      setText(typed);
      report(typedNumber(typed, unit), typed);
    },
  ];
}

/** A record may hold the number itself, which knows nothing of the last 0 in "1.50". */
function isSame(settled = "", stored: string): boolean {
  return settled === stored || Number(settled) === Number(stored);
}
