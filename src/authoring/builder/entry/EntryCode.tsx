import CodeEditor from "../../../ui/code/CodeEditor";
import { useEdition } from "../../../ui/forms/useEdition";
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
  const seed = JSON.stringify(entry ?? {});
  // Somebody else can have changed it, too.
  const { edition, expect } = useEdition(seed);

  function change(text: string) {
    const typed = readEntry(text, mustBeObject);
    if (!typed) return onBreak(text);
    expect(JSON.stringify(typed.entry ?? {}));
    onChange(() => typed.entry);
  }

  return (
    <CodeEditor
      seed={seed}
      hash={`entry ${edition}`}
      language="json"
      label="JSON"
      height="100%"
      change={change}
    />
  );
}
