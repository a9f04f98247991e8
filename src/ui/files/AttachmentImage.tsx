import { Box, ButtonBase } from "@mui/material";
import { LRUCache } from "lru-cache";
import { type CSSProperties, type MouseEvent, useEffect, useMemo, useState } from "react";
import { useIntl } from "react-intl";
import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import { fileAddress } from "../../core/files/attachmentAddress";
import { FileKinds } from "../../core/files/FileKinds";
import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import { ImageSize } from "../../core/support/brand/ImageSize";
import { ImageUrl } from "../../core/support/brand/ImageUrl";
import FaIcon from "../icons/FaIcon";
import FadeInImage from "../media/FadeInImage";
import { useEnlargedImage } from "../media/useEnlargedImage";
import AttachmentFile from "./AttachmentFile";
import { imagePresentation } from "./imagePresentation";
import OwnClicks from "./OwnClicks";

export type AttachmentImageOptions = {
  wide?: boolean;
  full?: boolean;
  square?: boolean;
  circle?: boolean;
  /** A tap opens no viewer. */
  noClick?: boolean;
  /** CSS lengths of the view and its picture. */
  width?: string | number;
  height?: string | number;
};

type AttachmentImageProps = {
  attachment: Pick<Partial<AttachmentRecord>, "id" | "url" | "fileName" | "displayName">;
  /** Called once the picture is on screen. */
  notify?: () => void;
  className?: string;
  style?: CSSProperties;
  opts?: AttachmentImageOptions;
  uploading?: boolean;
  onClick?: (event: MouseEvent) => void;
};

/** Photos that only some browsers can draw. To the others they are files. */
const rarelyDrawn = ["heic", "heif", "tif", "tiff"];

/** Width by height of the pictures that were shown lately: the next time each has its place before it loads. */
const proportions = new LRUCache<string, number>({ max: 512 });

export default function AttachmentImage(props: AttachmentImageProps) {
  const { attachment, className, style, opts = {}, uploading, onClick } = props;
  const { formatMessage } = useIntl();
  const { enlarge, lightBox } = useEnlargedImage();
  // While a new address is on its way the last picture stays.
  const [url, setUrl] = useState(attachment.url);
  if (attachment.url && attachment.url !== url) setUrl(attachment.url);
  // What was sent from here stays as the device has it. On a weak line it would be away until it has come back.
  const onDevice = useMemo(() => OutboxFiles.Instance.onDevice(attachment.id)?.address, [attachment.id]);
  const [failures, setFailures] = useState(0);
  const [failed, setFailed] = useState<string | null>();
  const hasFailed = Boolean(url) && failed === url;
  const [loaded, setLoaded] = useState<string | null>();
  const kind = FileKinds.extensionFromFile(attachment.fileName || url || "");
  const isFile = hasFailed && rarelyDrawn.includes(kind);

  useEffect(() => {
    if (!hasFailed || isFile) return;
    const retry = setTimeout(() => setFailed(undefined), 3000 * failures);
    return () => clearTimeout(retry);
  }, [hasFailed, isFile, failures]);

  if (!url) return null;
  if (isFile) return <AttachmentFile attachment={attachment} className={className} />;
  const presentation = imagePresentation(kind, opts);
  // What stands below must not jump when the picture arrives.
  const waiting = proportions.has(url)
    ? { aspectRatio: proportions.get(url) }
    : { minHeight: presentation.waitingHeight };
  const box = loaded === url ? presentation.box : { ...presentation.box, ...waiting };
  const size = { width: opts.width, height: opts.height };
  // Resizing would stop an animation and flatten a drawing.
  const isOriginal = kind === "gif" || kind === "svg";
  const address = fileAddress(url);
  const source = isOriginal ? address : ImageUrl.getUrl(address, ImageSize.Mobile, failures);
  const opensViewer = !isOriginal && !opts.noClick;

  const picture =
    uploading || hasFailed ? (
      <Box
        role="img"
        aria-label={formatMessage({
          id: "attachment.picture-waiting",
          defaultMessage: "Picture is on its way",
        })}
        sx={{ display: "grid", placeItems: "center", width: "100%", minHeight: "inherit" }}
      >
        <FaIcon icon="fal fa-image fa-2x" className="text-muted" />
      </Box>
    ) : (
      <FadeInImage
        key={failures}
        sources={[onDevice, source]}
        alt={formatMessage({ id: "attachment.picture", defaultMessage: "Attachment" })}
        style={{ ...presentation.image, ...withoutGaps(size) }}
        onLoad={({ naturalWidth, naturalHeight }) => {
          proportions.set(url, naturalWidth / naturalHeight);
          setLoaded(url);
          setTimeout(() => props.notify?.());
        }}
        onFail={() => {
          setFailures(failures + 1);
          setFailed(url);
        }}
      />
    );

  const frame = { className, style: { ...withoutGaps(size), ...style }, sx: box };
  if (!opensViewer && !onClick) return <Box {...frame}>{picture}</Box>;
  return (
    <OwnClicks>
      <ButtonBase
        {...frame}
        aria-label={formatMessage(
          { id: "attachment.open-picture", defaultMessage: "Open picture {name}" },
          { name: attachment.displayName ?? attachment.fileName ?? "" },
        )}
        onClick={(event) => {
          if (opensViewer && !hasFailed && !uploading) {
            enlarge(ImageUrl.getUrl(address, ImageSize.Large));
          }
          onClick?.(event);
        }}
      >
        {picture}
      </ButtonBase>
      {lightBox}
    </OwnClicks>
  );
}

/** A size that isn't given must not hide that of the presentation. */
function withoutGaps({ width, height }: Pick<AttachmentImageOptions, "width" | "height">): CSSProperties {
  return { ...(width !== undefined && { width }), ...(height !== undefined && { height }) };
}
