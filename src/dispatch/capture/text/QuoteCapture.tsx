import { Box } from "@mui/material";
import { asText } from "../../../ui/forms/text/asText";
import RichTextView from "../../../ui/text/RichTextView";
import type { CaptureControlProps } from "../CaptureControlProps";

/** A text to read: the shorter, the larger. */
export default function QuoteCapture({ value }: CaptureControlProps) {
  const text = asText(value);
  return (
    <Box
      sx={{
        p: 2,
        border: 1,
        borderColor: "divider",
        borderRadius: "var(--radius)",
        bgcolor: "background.default",
        fontSize: `${quoteSize(text)}%`,
        lineHeight: 1.5,
      }}
    >
      <RichTextView text={text} inlineMarkdown linebreak linkify />
    </Box>
  );
}

function quoteSize(text: string): number {
  return Math.min(Math.max(9900 / text.length, 80), 120);
}
