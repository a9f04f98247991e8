import { Box } from "@mui/material";
import OptionSheetField from "../../../ui/forms/OptionSheetField";
import type { CaptureControlProps } from "../CaptureControlProps";
import CaptureGroup from "../CaptureGroup";
import { type PopupProperty, titleOf } from "../CaptureProperty";

export default function PopupCapture({
  component,
  value,
  onChange,
  onStart,
  disabled,
  isDraft,
  document,
}: CaptureControlProps) {
  return (
    <CaptureGroup title={titleOf(component)} disabled={disabled}>
      <Box sx={{ px: 1.5, border: 1, borderColor: "divider", borderRadius: "var(--radius)" }}>
        <OptionSheetField
          component={component as PopupProperty}
          value={value}
          isDraft={isDraft}
          onChange={onChange}
          onStart={onStart}
          document={document}
        />
      </Box>
    </CaptureGroup>
  );
}
