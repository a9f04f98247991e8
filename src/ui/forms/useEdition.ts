import { useRef } from "react";

/**
 * For an editor that keeps its text itself: another `edition` makes it begin anew. There is one each time the value has
 * changed by another way than through the editor, which says what it wrote by `expect`. What `isSame` as that is no
 * change.
 */
export function useEdition<Value>(value: Value, isSame: (one: Value, other: Value) => boolean = Object.is) {
  const expected = useRef(value);
  const edition = useRef(0);
  if (expected.current !== value) {
    if (!isSame(expected.current, value)) edition.current += 1;
    expected.current = value;
  }
  const expect = (written: Value) => {
    expected.current = written;
  };
  return { edition: edition.current, expect };
}
