import { Box } from "@mui/material";
import RichTextEditor from "../../text/RichTextEditor";
import RichTextView from "../../text/RichTextView";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import { useEdition } from "../useEdition";

export default function RichTextField(props: FieldWidgetProps) {
  const { field, label, value, config, change, disabled, parentId = "", className } = props;
  const height = config?.height || 300;
  const text = asText(value);
  const { edition, expect } = useEdition(text);
  return (
    <Box
      className={className}
      sx={{
        border: 1,
        borderColor: "divider",
        borderRadius: 1,
        overflow: "hidden",
        // The frame is drawn here, around the label too.
        "& .ql-toolbar.ql-snow, & .ql-container.ql-snow": { border: 0, borderRadius: 0 },
        "& .ql-container.ql-snow": { borderTop: 1, borderColor: "divider" },
      }}
    >
      <Box sx={{ px: 1.5, py: 0.5, typography: "caption", bgcolor: "action.hover" }}>{label}</Box>
      {disabled ? (
        <Box sx={{ p: 1.5, maxHeight: height, overflow: "auto", color: "text.secondary" }}>
          <RichTextView text={text} />
        </Box>
      ) : (
        <RichTextEditor
          id={`${parentId}${field} ${edition}`}
          label={typeof label === "string" ? label : undefined}
          display={text}
          height={height}
          onChange={(_, html) => {
            expect(html);
            change(field, html);
          }}
        />
      )}
    </Box>
  );
}
