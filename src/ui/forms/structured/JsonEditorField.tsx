import { Box } from "@mui/material";
import { useRef } from "react";
import { isMissing } from "../../../core/support/isMissing";
import CodeEditor from "../../components/CodeEditor";
import FieldCaption from "../FieldCaption";
import type { FieldWidgetProps } from "../FieldWidgetProps";

/** Edits a value as JSON. The document only ever gets valid values; the editor keeps what is being typed. */
export default function JsonEditorField({
  field,
  label,
  value,
  config,
  change,
  disabled,
  className,
}: FieldWidgetProps) {
  const text = JSON.stringify(value);
  // What is typed here comes back as the value, and must not take the cursor away. Other fields can change it, too.
  const shown = useRef({ field, text, seed: text, edition: 0 });
  if (shown.current.field !== field || shown.current.text !== text) {
    shown.current = { field, text, seed: text, edition: shown.current.edition + 1 };
  }
  if (isMissing(value)) return null;

  function handleChange(typed: string | undefined, errorCount: number) {
    if (!typed || errorCount > 0) return;
    let parsed: unknown;
    try {
      parsed = JSON.parse(typed);
    } catch {
      return;
    }
    shown.current.text = JSON.stringify(parsed);
    change(field, parsed);
  }

  return (
    <Box className={className}>
      <FieldCaption>{label}</FieldCaption>
      <CodeEditor
        seed={shown.current.seed}
        hash={`${field} ${shown.current.edition}`}
        language="json"
        label={typeof label === "string" ? label : undefined}
        height={config?.height ?? 400}
        options={{ fontSize: 11, lineNumbers: "off", readOnly: disabled }}
        change={handleChange}
      />
    </Box>
  );
}
