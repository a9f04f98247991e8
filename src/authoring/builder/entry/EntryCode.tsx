import { useState } from "react";
import CodeEditor from "../../../ui/code/CodeEditor";
import { readEntry } from "../documentText";

type Props = {
  entry: unknown;
  /** The document itself can't be a list or a text. */
  mustBeObject: boolean;
  onChange: (make: (entry: unknown) => unknown) => void;
  onBreak: (text: string) => void;
};

/** The selected entry as JSON, kept as it is typed. */
export default function EntryCode({ entry, mustBeObject, onChange, onBreak }: Props) {
  const [seed] = useState(() => JSON.stringify(entry ?? {}));

  function change(text: string) {
    const typed = readEntry(text, mustBeObject);
    if (typed) onChange(() => typed.entry);
    else onBreak(text);
  }

  return <CodeEditor seed={seed} hash="entry" language="json" label="JSON" height="100%" change={change} />;
}
