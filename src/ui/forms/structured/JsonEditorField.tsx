import { Box, FormHelperText } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { isMissing } from "../../../core/support/isMissing";
import CodeEditor from "../../components/CodeEditor";
import { errorCountText } from "../../components/errorCountText";
import FieldCaption from "../FieldCaption";
import type { FieldWidgetProps } from "../FieldWidgetProps";

/** Edits a value as JSON. The document only gets valid values: a text with mistakes stays here, and is mended before a save. */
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
  /** Of the text that was typed in this edition. */
  const [errors, setErrors] = useState({ edition: 0, count: 0 });
  const { edition } = shown.current;
  const errorCount = errors.edition === edition ? errors.count : 0;
  if (isMissing(value)) return null;

  function handleChange(typed: string, count: number) {
    let parsed: unknown;
    try {
      parsed = JSON.parse(typed);
    } catch {
      setErrors({ edition, count: count || 1 });
      return;
    }
    setErrors({ edition, count: 0 });
    shown.current.text = JSON.stringify(parsed);
    change(field, parsed);
  }

  return (
    <Box className={className} role="group" aria-invalid={errorCount > 0}>
      <FieldCaption>{label}</FieldCaption>
      <CodeEditor
        seed={shown.current.seed}
        hash={`${field} ${edition}`}
        language="json"
        label={typeof label === "string" ? label : undefined}
        height={config?.height ?? 400}
        options={{ fontSize: 11, lineNumbers: "off", readOnly: disabled }}
        change={handleChange}
      />
      {errorCount > 0 && (
        <FormHelperText error>
          <FormattedMessage {...errorCountText} values={{ count: errorCount }} />
        </FormHelperText>
      )}
    </Box>
  );
}
