import { type ReactNode, useState } from "react";
import KeyboardWatcher from "./KeyboardWatcher";

/** Shows its children while the soft keyboard is open, from the first report after it appeared. */
export default function KeyboardOpenGate({ children }: { children?: ReactNode }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <KeyboardWatcher update={setOpen} />
      {isOpen && children}
    </>
  );
}
