import { useEffect, useRef, useState } from "react";

/** The text of a search box as typed, and a change that reaches `onFilter` once the typing has paused. */
export function useDebouncedFilter(onFilter: (filter?: string) => void, pause = 500) {
  const [text, setText] = useState<string>();
  const waiting = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(waiting.current), []);

  const change = (value?: string) => {
    setText(value);
    clearTimeout(waiting.current);
    waiting.current = setTimeout(() => onFilter(value || undefined), pause);
  };
  return { text, change };
}
