/*
 * Shows a row of small cells taken from the document of a layout whose id or name is this field's
 * value. The layout is loaded by query, its document is parsed, and each configured entry looks up
 * its own value in it. An entry ends as bold text, as pictures or as its text for what is missing.
 */
import { Box, Stack, Typography } from "@mui/material";
import { getPath } from "../../../core/support/documents/paths";
import { safeParse } from "../../../core/support/documents/safeParse";
import AttachmentTile from "../../files/AttachmentTile";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import ImageThumb from "../ImageThumb";
import { asText } from "../text/asText";
import LayoutQueryLoader from "./LayoutQueryLoader";

type PreviewEntry = {
  field: string;
  path?: string;
  /** Stands in the place of what isn't there. */
  missing?: string;
};

/**
 * Serves as the least height of the box and as the size of the thumbnails, so the row keeps its
 * height when pictures arrive.
 */
const pictureSize = 56;

/** A glance at the layout that another field of the same record names. */
export default function LayoutPreviewField({ value, config, className }: FieldWidgetProps) {
  if (!value) return null;
  const show = config?.show as PreviewEntry[] | undefined;
  return (
    // Until the layout is there, too: what stands below would move away from whoever is about to press it.
    <Box className={className} sx={{ minHeight: pictureSize, display: "grid", alignItems: "center" }}>
      <LayoutQueryLoader full query={`given [${asText(value)}]`}>
        {([layout]) => <Preview document={safeParse(layout?.document)} show={show} />}
      </LayoutQueryLoader>
    </Box>
  );
}

function Preview({ document, show }: { document: unknown; show?: PreviewEntry[] }) {
  // Also the way out while no document could be had; the box around it still keeps its height.
  if (!document || !Array.isArray(show)) return null;
  return (
    <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
      {show.map((entry, index) => (
        <PreviewCell key={index} entry={entry} value={getPath(document, entry.field)} />
      ))}
    </Stack>
  );
}

function PreviewCell({ entry, value }: { entry: PreviewEntry; value: unknown }) {
  const missing = entry.missing && (
    <Typography variant="caption" color="error">
      {entry.missing}
    </Typography>
  );
  // Without `path` the value itself is the text, and a falsy one such as 0 or "" counts as
  // missing.
  if (!entry.path) return value ? <Box sx={{ flex: 1, fontWeight: "bold" }}>{asText(value)}</Box> : missing;
  // With `path` the value must be a list of items by language: of "en", "de" and "en-US" just the
  // first is kept. Anything but a list counts as empty.
  const english = (Array.isArray(value) ? value : []).filter((item) => item?.lang === "en");
  if (english.length === 0) return missing;
  return english.map((item, index) => {
    const file = getPath(item, entry.path!) as { url?: string; attachment?: string } | undefined;
    return (
      <Box key={index} sx={{ width: 64, display: "grid", placeItems: "center" }}>
        {file?.url ? (
          <ImageThumb url={file.url} size={pictureSize} />
        ) : (
          <AttachmentTile id={file?.attachment} />
        )}
      </Box>
    );
  });
}
