import { useEffect, useState } from "react";
import { Keyboard } from "../../core/start/Keyboard";

/** Whether the phone's soft keyboard is open. What lies over the lower end of a screen would cover what one writes. */
export function useKeyboardOpen(): boolean {
  const [isOpen, setOpen] = useState(Keyboard.isOpen);
  useEffect(() => {
    const id = Keyboard.subscribe(setOpen);
    return () => Keyboard.unsubscribe(id);
  }, []);
  return isOpen;
}
