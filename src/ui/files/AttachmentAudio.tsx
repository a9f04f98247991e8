import { Box } from "@mui/material";
import { useState } from "react";
import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import { fileAddress, fileNameOf } from "../../core/files/attachmentAddress";
import MediaPlayer from "../media/MediaPlayer";
import OwnClicks from "./OwnClicks";

type AttachmentAudioProps = {
  attachment: Pick<Partial<AttachmentRecord>, "url">;
  className?: string;
};

export default function AttachmentAudio({ attachment: { url }, className }: AttachmentAudioProps) {
  const [ready, setReady] = useState<string>();
  if (!url) return null;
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
          // A recording that can't be played shows as much: the platform's own controls say so.
          onError={() => setReady(url)}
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
