import { Box, Stack, Typography } from "@mui/material";
import { getPath } from "../../../core/support/documents/paths";
import { asText } from "../../../expressions/templates/asText";
import { DisplayTransform } from "../../../expressions/templates/DisplayTransform";
import ImagePreview from "../../media/ImagePreview";
import RichTextView from "../../text/RichTextView";
import FieldCaption from "../FieldCaption";
import type { ExerciseOptions } from "./ExercisePickerDialog";

/** What a layout's document shows of an exercise: pictures, a text and single values. */
export default function ExercisePreview({
  document,
  options,
}: {
  document: unknown;
  options: ExerciseOptions;
}) {
  const { previewImage, previewText, fields = [] } = options;
  const pictures = previewImage && getPath(document, previewImage[0]);
  return (
    <>
      {Array.isArray(pictures) && (
        <Stack direction="row" spacing={1} sx={{ overflowX: "auto" }}>
          {pictures.map((picture, index) => (
            <ImagePreview
              key={index}
              url={getPath(picture, previewImage![1]) as string}
              style={{ width: 120, flex: "none" }}
            />
          ))}
        </Stack>
      )}
      {previewText && <RichTextView text={getPath(document, previewText) as string} />}
      {fields
        .map((path) => ({ path, value: getPath(document, path) }))
        .filter(({ value }) => value)
        .map(({ path, value }) => (
          <Box key={path}>
            <FieldCaption>{captionOf(path)}</FieldCaption>
            <Typography variant="body2" sx={{ overflowWrap: "anywhere" }}>
              {[value].flat().map(asText).join(", ")}
            </Typography>
          </Box>
        ))}
    </>
  );
}

function captionOf(path: string): string {
  return String(DisplayTransform.transformDisplay(path.split(".").at(-1) ?? "", "capitalize") ?? "");
}
