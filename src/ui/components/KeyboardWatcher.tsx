import { useEffect, useRef } from "react";
import { Keyboard } from "../../core/start/Keyboard";

/** Tells its owner when the soft keyboard opens and closes. */
export default function KeyboardWatcher({ update }: { update?: (isOpen: boolean) => void }) {
  const latest = useRef(update);
  latest.current = update;
  useEffect(() => {
    const id = Keyboard.subscribe((isOpen) => latest.current?.(isOpen));
    return () => Keyboard.unsubscribe(id);
  }, []);
  return null;
}
