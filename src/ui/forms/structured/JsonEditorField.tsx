import { Box } from "@mui/material";
import { useMemo } from "react";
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
  const isEmpty = isMissing(value);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another text would take the cursor away while typing
  const seed = useMemo(() => JSON.stringify(value), [field, isEmpty]);
  if (isEmpty) return null;

  function handleChange(text: string | undefined, errorCount: number) {
    if (!text || errorCount > 0) return;
    let parsed: unknown;
    try {
      parsed = JSON.parse(text);
    } catch {
      return;
    }
    change(field, parsed);
  }

  return (
    <Box className={className}>
      <FieldCaption>{label}</FieldCaption>
      <CodeEditor
        seed={seed}
        hash={field}
        language="json"
        label={typeof label === "string" ? label : undefined}
        height={config?.height ?? 400}
        options={{ fontSize: 11, lineNumbers: "off", readOnly: disabled }}
        change={handleChange}
      />
    </Box>
  );
}
