import { Box } from "@mui/material";
import RichTextEditor from "../../text/RichTextEditor";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";

export default function RichTextField(props: FieldWidgetProps) {
  const { field, label, value, config, change, parentId = "", className } = props;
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
      <RichTextEditor
        id={`${parentId}${field}`}
        label={typeof label === "string" ? label : undefined}
        display={asText(value)}
        height={config?.height || 300}
        onChange={(_, html) => change(field, html)}
      />
    </Box>
  );
}
