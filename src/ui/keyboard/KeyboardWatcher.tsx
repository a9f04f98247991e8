import { useEffect } from "react";
import { Keyboard } from "../../core/start/Keyboard";
import { useStableCallback } from "../../core/support/state/useStableCallback";

/** Tells its owner when the soft keyboard opens and closes. */
export default function KeyboardWatcher({ update }: { update?: (isOpen: boolean) => void }) {
  const tell = useStableCallback(update);
  useEffect(() => {
    const id = Keyboard.subscribe(tell);
    return () => Keyboard.unsubscribe(id);
  }, [tell]);
  return null;
}
