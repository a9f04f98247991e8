import { Box } from "@mui/material";
import { useState } from "react";
import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import { fileAddress, fileNameOf } from "../../core/files/attachmentAddress";
import MediaPlayer from "../media/MediaPlayer";
import AttachmentFile from "./AttachmentFile";
import OwnClicks from "./OwnClicks";

type AttachmentAudioProps = {
  attachment: Partial<AttachmentRecord>;
  className?: string;
};

export default function AttachmentAudio({ attachment, className }: AttachmentAudioProps) {
  const { url } = attachment;
  const [ready, setReady] = useState<string>();
  const [broken, setBroken] = useState<string>();
  if (!url) return null;
  if (broken === url)
    return <AttachmentFile attachment={attachment} contentPrimary="audio" className={className} />;
  const name = fileNameOf(url);
  return (
    <OwnClicks>
      <Box className={className} sx={wideEnough}>
        <Box
          className="text-muted"
          sx={{ typography: "body2", overflow: "hidden", textOverflow: "ellipsis", whiteSpace: "nowrap" }}
        >
          {name}
        </Box>
        <MediaPlayer
          sources={[fileAddress(url)]}
          audio
          label={name}
          style={{ height: 40, visibility: ready === url ? "visible" : "hidden" }}
          onReady={() => setReady(url)}
          // Most browsers' own controls load it again where the line broke while it played.
          onError={() => ready !== url && setBroken(url)}
        />
      </Box>
    </OwnClicks>
  );
}

/** Room for the platform's controls in a bubble that is as wide as what it holds; no more than a narrow card has. */
const wideEnough = {
  maxWidth: "100%",
  "&::before": { content: '""', display: "block", width: 300, maxWidth: "100%" },
};
