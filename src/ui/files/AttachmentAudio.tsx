import { Box } from "@mui/material";
import { useState } from "react";
import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import MediaPlayer from "../components/MediaPlayer";
import OwnClicks from "./OwnClicks";

export type AttachmentAudioProps = {
  attachment: Pick<Partial<AttachmentRecord>, "url">;
  className?: string;
};

export default function AttachmentAudio({ attachment: { url }, className }: AttachmentAudioProps) {
  const [ready, setReady] = useState<string>();
  if (!url) return null;
  const name = nameOf(url);
  return (
    <OwnClicks>
      <Box className={className} sx={{ minWidth: 300, maxWidth: "100%" }}>
        <Box
          className="text-muted"
          sx={{ fontSize: 13, overflow: "hidden", textOverflow: "ellipsis", whiteSpace: "nowrap" }}
        >
          {name}
        </Box>
        <MediaPlayer
          sources={[url]}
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

function nameOf(url: string): string {
  const name = url.split("/").at(-1)!;
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}
