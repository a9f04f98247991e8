import { Box, FormHelperText } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { isMissing } from "../../../core/support/documents/isMissing";
import CodeEditor from "../../code/CodeEditor";
import { errorCountText } from "../../code/errorCountText";
import FieldCaption from "../FieldCaption";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useEdition } from "../useEdition";
import { brokenJson, typedJson } from "./brokenJson";

/** Edits a value as JSON. A text with mistakes stands in the document as such, and is mended before a save. */
export default function JsonEditorField(props: FieldWidgetProps) {
  const { field, label, value, config, change, disabled, className } = props;
  // What is typed here comes back as the value, and must not take the cursor away. Other fields can change it, too.
  const { edition, expect } = useEdition(JSON.stringify(value));
  if (isMissing(value)) return null;
  const broken = typedJson(value);
  const hasMistake = broken !== undefined;

  function handleChange(typed: string) {
    let next: unknown;
    try {
      next = JSON.parse(typed);
    } catch {
      next = brokenJson(typed);
    }
    expect(JSON.stringify(next));
    change(field, next);
  }

  return (
    <Box className={className} role="group" aria-invalid={hasMistake}>
      <FieldCaption>{label}</FieldCaption>
      <CodeEditor
        seed={broken ?? JSON.stringify(value)}
        hash={`${field} ${edition}`}
        language="json"
        label={typeof label === "string" ? label : undefined}
        height={config?.height ?? 400}
        options={{ fontSize: 11, lineNumbers: "off", readOnly: disabled }}
        change={handleChange}
      />
      {hasMistake && (
        <FormHelperText error>
          <FormattedMessage {...errorCountText} values={{ count: 1 }} />
        </FormHelperText>
      )}
    </Box>
  );
}
