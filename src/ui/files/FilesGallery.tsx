/*
 * Lays out sample cards for attachment tiles, pictures, videos, uploads and the busy dialog. The
 * tile samples work by id: their records go into the shared attachmentCache when the gallery
 * mounts, and the tiles are given just the id. The upload sample joins two siblings through a ref:
 * the drop zone hands its files to the coordinator that UploadManager passes out, and each id
 * reported back becomes one more tile.
 */
import { Box, Button, Paper, Stack, Typography } from "@mui/material";
import { type ReactNode, useRef, useState } from "react";
import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import { attachmentCache } from "../../core/files/attachmentCache";
import { namedFile } from "../../core/files/namedFile";
import type { UploadCoordinator } from "../../core/files/UploadCoordinator";
import AttachmentImage from "./AttachmentImage";
import AttachmentTile, { type AttachmentTileProps } from "./AttachmentTile";
import { AttachmentTileMode } from "./AttachmentTileMode";
import AttachmentVideo from "./AttachmentVideo";
import BusyDialog from "./BusyDialog";
import FileDropZone from "./FileDropZone";
import UploadFileRow from "./UploadFileRow";
import UploadManager from "./UploadManager";

/**
 * The drawing must be percent-encoded: a bare # in a colour such as #cfe3e6 would start the
 * fragment of the data address and cut the picture off there.
 */
const drawing = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 200" width="1280" height="800"><path fill="#cfe3e6" d="M0 0h320v200H0z"/><circle cx="236" cy="66" r="26" fill="#fff4cf"/><path fill="#7fa7a0" d="m0 150 70-52 58 40 62-66 74 76 56-26v78H0z"/><path fill="#3f6a68" d="m0 178 90-30 100 26 80-20 50 14v32H0z"/></svg>',
)}`;

/**
 * Writes the record to the shared cache as a side effect and returns only the id, so a call can
 * stand right inside a tile's props. The cast lets the record make do with these six fields.
 */
function sample(id: string, fileName: string, contentType: string, url: string, contentLength = 1_536_000) {
  const record = { id, fileName, displayName: fileName, contentType, url, contentLength } as AttachmentRecord;
  attachmentCache.set(id, record);
  return id;
}

const picture = { url: drawing, fileName: "morning-walk.jpg" };
const plan = "Rückengesundheitsförderungsprogramm-für-Schichtarbeiterinnen-2026.pdf";

/**
 * The order matters: the entry with a delete control uses gallery-image again without calling
 * sample, and relies on the first entry having cached that record. For gallery-new no record is
 * written here; it has just the uploading flag. The titles serve as React keys, so they must
 * differ.
 */
function tiles(): [title: string, props: AttachmentTileProps][] {
  return [
    ["Picture", { id: sample("gallery-image", "walk.jpg", "image/jpeg", drawing) }],
    ["Recording", { id: sample("gallery-audio", "gong.mp3", "audio/mpeg", "/static/audio/sound-gong.mp3") }],
    ["Document", { id: sample("gallery-file", plan, "application/pdf", "/plan.pdf"), allowDelete: true }],
    [
      "Document in a box",
      {
        id: sample("gallery-sheet", "Mahlzeiten.xlsx", "application/vnd.ms-excel", "/meals.xlsx"),
        variant: AttachmentTileMode.Wrapped,
      },
    ],
    ["With a delete control", { id: "gallery-image", allowDelete: true }],
    ["On its way up", { id: "gallery-new", uploading: true }],
  ];
}

/** Attachments and uploads in their states. */
export default function FilesGallery() {
  // Passing the function itself makes React call it while the state is set up, so the records are
  // cached before a tile renders, and later renders don't write them again.
  const [samples] = useState(tiles);
  const [isBusy, setBusy] = useState(false);
  const [stored, setStored] = useState<string[]>([]);
  // A ref is enough, as nothing drawn depends on the coordinator. Until UploadManager has handed
  // it over, the optional call in onDrop lets dropped files go by without an error.
  const uploads = useRef<UploadCoordinator>(undefined);
  return (
    <Box
      sx={{
        display: "grid",
        gap: 2,
        p: 2,
        gridTemplateColumns: "repeat(auto-fill, minmax(min(340px, 100%), 1fr))",
      }}
    >
      {samples.map(([title, props]) => (
        <Sample key={title} title={title}>
          <AttachmentTile {...props} />
        </Sample>
      ))}
      <Sample title="Shapes">
        <Stack direction="row" spacing={2} useFlexGap>
          <AttachmentImage attachment={picture} opts={{ square: true }} />
          <AttachmentImage attachment={picture} opts={{ circle: true }} />
        </Stack>
      </Sample>
      <Sample title="Wide">
        <AttachmentImage attachment={picture} opts={{ wide: true }} />
      </Sample>
      <Sample title="A picture that does not load">
        <AttachmentImage attachment={{ url: "/storage/gone.jpg", fileName: "gone.jpg" }} />
      </Sample>
      <Sample title="Video">
        <AttachmentVideo attachment={{ url: "/storage/film.mov", displayName: "Film" }} />
      </Sample>
      <Sample title="Video that is not there yet">
        <AttachmentVideo attachment={{}} />
      </Sample>
      <Sample title="Waiting for approval">
        <ul style={{ margin: 0, padding: 0, listStyle: "none" }}>
          <UploadFileRow file={namedFile(new Blob(["Monday: rest"], { type: "text/plain" }), "notes.txt")} />
        </ul>
      </Sample>
      <Sample title="Upload">
        <FileDropZone onDrop={(files) => uploads.current?.onDrop(files)}>
          <div className="gallery-drop">Choose files</div>
        </FileDropZone>
        {stored.map((id) => (
          <AttachmentTile key={id} id={id} />
        ))}
        <UploadManager
          interactive
          notifyDropTarget={(coordinator) => {
            uploads.current = coordinator;
          }}
          notifyUpload={(id) => setStored((earlier) => [...earlier, id])}
        />
      </Sample>
      <Sample title="Busy">
        <Button variant="outlined" onClick={() => setBusy(true)}>
          Keep busy
        </Button>
        <BusyDialog open={isBusy} close={() => setBusy(false)} />
      </Sample>
    </Box>
  );
}

function Sample({ title, children }: { title: string; children: ReactNode }) {
  // As a grid item the paper would not get narrower than its content; minWidth 0 allows it, so a
  // long unbroken file name can't widen the column.
  return (
    <Paper variant="outlined" sx={{ p: 2, borderRadius: "10px", minWidth: 0 }}>
      <Typography component="h2" variant="subtitle2" gutterBottom>
        {title}
      </Typography>
      {children}
    </Paper>
  );
}
