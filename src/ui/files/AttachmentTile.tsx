import { Box, Button, IconButton } from "@mui/material";
import {
  type CSSProperties,
  type MouseEvent,
  type ReactNode,
  useEffect,
  useMemo,
  useState,
  useSyncExternalStore,
} from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { AttachmentKind } from "../../core/files/AttachmentKind";
import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import { FileKinds } from "../../core/files/FileKinds";
import { type TypedAttachment, typedAttachment } from "../../core/files/typedAttachment";
import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import { pickedAttachment } from "../../core/outbox/pickedAttachment";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/platform/Platform";
import FaIcon from "../icons/FaIcon";
import { classNames } from "../layout/classNames";
import LoadingSpinner from "../loading/LoadingSpinner";
import AttachmentAudio from "./AttachmentAudio";
import AttachmentFile from "./AttachmentFile";
import AttachmentImage, { type AttachmentImageOptions } from "./AttachmentImage";
import type { AttachmentTileMode } from "./AttachmentTileMode";
import AttachmentVideo from "./AttachmentVideo";
import OwnClicks from "./OwnClicks";
import { useAttachment } from "./useAttachment";

export type AttachmentTileProps = {
  id?: string | null;
  /** What the attachment is, where that has been read already. */
  known?: Partial<AttachmentRecord>;
  /** True while this client uploads the attachment. */
  uploading?: boolean;
  /** The one kind to show ("image"), or the one to hide ("!image"). */
  only?: string;
  /** Shown while waiting. */
  working?: ReactNode;
  /** The MIME type, where it is known beforehand: the placeholder gets its height. */
  contentType?: string | null;
  className?: string;
  style?: CSSProperties;
  notify?: () => void;
  imageOpts?: AttachmentImageOptions;
  onClick?: (event: MouseEvent) => void;
  allowDelete?: boolean;
  remove?: (id: string) => void;
  variant?: AttachmentTileMode;
};

const waitingHeights: Record<string, number> = {
  [AttachmentKind.Image]: 120,
  [AttachmentKind.Video]: 200,
  [AttachmentKind.Audio]: 40,
  [AttachmentKind.Application]: 35,
  [AttachmentKind.Text]: 35,
};

export function heightFromContentType(contentType?: string | null): number | undefined {
  return contentType ? waitingHeights[FileKinds.splitContentType(contentType)[0]] : 20;
}

/** Seconds that the platform needs to process a file that has just been uploaded. */
function processingTime(contentLength?: number | null): number {
  return 1.6 * Math.ceil((contentLength ?? 0) / 1_048_576) + 2;
}

/** Shows the attachment of an id in the way that suits its kind. */
export default function AttachmentTile(props: AttachmentTileProps) {
  const { id, uploading, only, working, contentType, className } = props;
  const files = OutboxFiles.Instance;
  const picked = useSyncExternalStore(files.listen, () => files.find(id ?? ""));
  // Until a file that was picked here is stored, no server knows its id.
  const known = props.known ?? (picked && pickedAttachment(picked));
  const stored = files.storedAs(id ?? "") ?? id;
  const { loaded: read, error, retry } = useAttachment(uploading || known ? undefined : stored);
  const sent = useMemo(() => sentPicture(stored), [stored]);
  const isAddressMissing = read !== undefined && isProcessing(read.record);
  const loaded = known ? typedAttachment(known) : (!read || isAddressMissing) && sent ? sent : read;
  useAddressLater(isAddressMissing, retry);
  const isReady = useProcessed(loaded, Boolean(uploading));
  // Without its address nothing can be seen of a picture, as if it hadn't arrived.
  const isShowable =
    isReady && !(loaded === read && isAddressMissing && read.primary === AttachmentKind.Image);
  if (!id) return null;

  if (uploading) {
    return (
      <Placeholder className={className} height={20}>
        <LoadingSpinner sending circle size={24} />
      </Placeholder>
    );
  }
  // A file row brings a delete button of its own.
  const isRow = loaded && isReady && isFileRow(loaded.primary);
  const canDelete = props.allowDelete && (isReady || only) && !isRow;
  return (
    <>
      {canDelete && <DeleteControl onDelete={() => props.remove?.(id)} />}
      {loaded && isShowable
        ? isShown(loaded.primary, only) && <Attachment {...props} id={id} loaded={loaded} />
        : !only &&
          (working ?? (
            <Placeholder className={className} height={heightFromContentType(contentType)}>
              {error ? (
                <Button size="small" color="inherit" startIcon={<FaIcon icon="redo" />} onClick={retry}>
                  <FormattedMessage id="button.try-again" defaultMessage="Try again" />
                </Button>
              ) : (
                <LoadingSpinner sending circle size={24} />
              )}
            </Placeholder>
          ))}
    </>
  );
}

/** A picture that was sent from here a moment ago, until the server tells of it. */
function sentPicture(id?: string | null): TypedAttachment | undefined {
  const file = OutboxFiles.Instance.onDevice(id);
  const sent = file && typedAttachment({ ...pickedAttachment(file), id });
  return sent?.primary === AttachmentKind.Image ? sent : undefined;
}

function isShown(primary: string, only?: string): boolean {
  if (!only) return true;
  return only.startsWith("!") ? primary !== only.slice(1) : primary === only;
}

function isFileRow(primary: string): boolean {
  if (primary === AttachmentKind.Audio) return Platform.isIOS;
  return primary !== AttachmentKind.Image && primary !== AttachmentKind.Video;
}

/** True at once, except after an upload of one's own, which the platform still has to process. */
function useProcessed(loaded: TypedAttachment | undefined, uploading: boolean): boolean {
  const [wasUploading, setWasUploading] = useState(uploading);
  if (uploading && !wasUploading) setWasUploading(true);
  const [processed, setProcessed] = useState<string | null>();
  const id = loaded?.record.id;
  const size = loaded?.record.contentLength;

  useEffect(() => {
    if (!id || !wasUploading) return;
    const seconds = processingTime(size);
    Log.debug(`Delay ${id} based on size ${seconds}s for size ${size}`);
    const timer = setTimeout(() => {
      Log.debug(`Ready ${id}`);
      setProcessed(id);
    }, seconds * 1000);
    return () => clearTimeout(timer);
  }, [id, size, wasUploading]);

  return Boolean(id) && (!wasUploading || processed === id);
}

/** A file of yesterday that has no address will hardly get one. */
const isProcessing = ({ url, createdAt }: AttachmentRecord) =>
  !url && !(Date.now() - Date.parse(createdAt ?? "") > 24 * 3_600_000);

/**
 * Asks again for a file that has no address yet: some platforms need seconds to process a picture, and minutes for a
 * film. One that still has none after eight minutes will hardly get it.
 */
function useAddressLater(isMissing: boolean, retry: () => void): void {
  useEffect(() => {
    if (!isMissing) return;
    let seconds = 2;
    const look = () => {
      retry();
      seconds *= 2;
      if (seconds <= 256) timer = setTimeout(look, seconds * 1000);
    };
    let timer = setTimeout(look, seconds * 1000);
    return () => clearTimeout(timer);
  }, [isMissing, retry]);
}

function Attachment(props: AttachmentTileProps & { id: string; loaded: TypedAttachment }) {
  const { id, loaded, imageOpts, remove, allowDelete, variant, notify, className, style, onClick } = props;
  const { record, primary } = loaded;
  const shared = { attachment: record, notify, className, style };
  if (isFileRow(primary)) {
    return (
      <AttachmentFile
        key={record.id}
        attachment={record}
        contentPrimary={primary}
        className={className}
        variant={variant}
        allowDelete={allowDelete}
        action={() => remove?.(id)}
      />
    );
  }
  if (primary === AttachmentKind.Image) {
    return <AttachmentImage {...shared} opts={imageOpts} onClick={onClick} />;
  }
  if (primary === AttachmentKind.Video) return <AttachmentVideo {...shared} />;
  return <AttachmentAudio attachment={record} className={className} />;
}

function Placeholder(props: { className?: string; height?: number; children: ReactNode }) {
  return (
    <Box
      className={classNames("waiting-for-attachment", props.className)}
      sx={{ display: "grid", placeItems: "center", minHeight: props.height, "& .late-spinner": { p: 0 } }}
    >
      {props.children}
    </Box>
  );
}

function DeleteControl({ onDelete }: { onDelete: () => void }) {
  const { formatMessage } = useIntl();
  return (
    <OwnClicks>
      <Box sx={{ position: "relative", height: 0, zIndex: 1 }}>
        <IconButton
          aria-label={formatMessage({ id: "attachment.remove", defaultMessage: "Remove attachment" })}
          onClick={onDelete}
          sx={{
            position: "absolute",
            top: 5,
            right: 15,
            width: 30,
            height: 30,
            bgcolor: "#f5f5f5",
            color: "#666",
            opacity: 0.8,
            fontSize: 15,
            "&:hover, &:focus-visible": { bgcolor: "#fff", opacity: 1 },
            // A thumb needs more room than the button shows.
            "&::after": { content: '""', position: "absolute", inset: -7 },
          }}
        >
          <FaIcon icon="fal fa-times" />
        </IconButton>
      </Box>
    </OwnClicks>
  );
}
