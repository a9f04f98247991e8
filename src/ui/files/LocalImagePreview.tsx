/*
 * Shows a picked image file through an object URL. The effect makes that URL after the first
 * render, so a placeholder holds the room until the picture can take it, and the caller's
 * replacement follows if the browser fails to draw it. Without a file, or with one of another
 * kind, nothing is shown.
 */
import { Box } from "@mui/material";
import { type ReactNode, useEffect, useState } from "react";
import { AttachmentKind } from "../../core/files/AttachmentKind";
import { FileKinds } from "../../core/files/FileKinds";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/platform/Platform";

type LocalImagePreviewProps = {
  file?: File;
  contentType?: string;
  width?: string | number;
  maxHeight?: string | number;
  /** Stands in the place of a picture that the browser can't draw. */
  otherwise?: ReactNode;
};

/** A picture that was picked but not uploaded yet. Follows no later change of the file. */
export default function LocalImagePreview(props: LocalImagePreviewProps) {
  const { width, maxHeight = 220, otherwise = null } = props;
  const [picked] = useState(props);
  const [objectUrl, setObjectUrl] = useState<string>();
  const [isDrawn, setDrawn] = useState(true);
  const isPicture =
    Boolean(picked.file) && FileKinds.splitContentType(picked.contentType)[0] === AttachmentKind.Image;

  // The URL keeps the file's data in use until it is revoked, so the clean-up gives it back on
  // unmount. The picked props never change, so a render alone makes no second URL.
  useEffect(() => {
    if (!isPicture) return;
    try {
      const url = URL.createObjectURL(picked.file!);
      setObjectUrl(url);
      return () => URL.revokeObjectURL(url);
    } catch (failure) {
      const name = picked.file?.name ?? "<null>";
      Log.error(`Exception trying to create file from ${name} ${Log.text(failure)}`);
    }
  }, [isPicture, picked]);

  if (!isDrawn) return otherwise;
  if (!objectUrl) {
    const placeholder = { width: Platform.isWeb ? 200 : "60vw", minHeight: 150, mx: "auto" };
    return isPicture ? <Box sx={placeholder} /> : null;
  }
  const shownWidth = width ?? (Platform.isWeb ? 380 : "60vw");
  const picture = (
    <img
      src={objectUrl}
      alt="preview"
      onError={() => setDrawn(false)}
      style={{ display: "block", width: shownWidth, maxWidth: "100%", maxHeight, objectFit: "cover" }}
    />
  );
  // A caller that sets a width gets the bare image; otherwise a box centres it and clips it at a
  // height of 220.
  if (width) return picture;
  return (
    <Box sx={{ width: shownWidth, maxWidth: "100%", maxHeight: 220, mx: "auto", overflow: "hidden" }}>
      {picture}
    </Box>
  );
}
