import { type SyntheticEvent, useMemo } from "react";
import { AttachmentKind } from "../../core/files/AttachmentKind";
import type { TypedAttachment } from "../../core/files/typedAttachment";
import { withoutTurns } from "../../core/support/texts/texts";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import AttachmentAudio from "../../ui/files/AttachmentAudio";
import AttachmentFile from "../../ui/files/AttachmentFile";
import AttachmentImage from "../../ui/files/AttachmentImage";
import AttachmentVideo from "../../ui/files/AttachmentVideo";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import { cardAttachments } from "./cardAttachments";
import TapArea from "./TapArea";
import "./cards.css";

type AttachmentLayoutProps = {
  dispatch: Dispatch;
  className?: string;
  onClick?: (event: SyntheticEvent) => void;
  /** Pictures open large at a touch. */
  allowClick?: boolean;
  /** False shows that there is a video without its player. */
  allowVideo?: boolean;
};

/** The attachments of a card. Each has its final height before it loads, so nothing below it moves. */
export default function AttachmentLayout(props: AttachmentLayoutProps) {
  const { dispatch, className, onClick, allowClick, allowVideo = true } = props;
  const shown = useMemo(() => cardAttachments(dispatch), [dispatch]);
  if (shown.length === 0) return null;
  return (
    <div className={classNames("card-attachments", shown.length > 1 && "is-pair", className)}>
      {shown.map((attachment) => (
        <CardAttachment
          key={attachment.record.id}
          attachment={attachment}
          onClick={onClick}
          allowClick={allowClick}
          allowVideo={allowVideo}
        />
      ))}
    </div>
  );
}

function CardAttachment(props: Omit<AttachmentLayoutProps, "dispatch"> & { attachment: TypedAttachment }) {
  const { attachment, onClick, allowClick, allowVideo } = props;
  const { record, primary } = attachment;
  switch (primary) {
    case AttachmentKind.Image:
      return (
        <div className="card-picture">
          <AttachmentImage
            attachment={record}
            opts={{ wide: true, noClick: !allowClick, width: "100%", height: "100%" }}
            onClick={onClick}
          />
        </div>
      );
    // A touch on a player is the player's own.
    case AttachmentKind.Video:
      return allowVideo ? <AttachmentVideo attachment={record} /> : <VideoPlaceholder onClick={onClick} />;
    case AttachmentKind.Audio:
      return <AttachmentAudio attachment={record} />;
    case AttachmentKind.Application:
    case AttachmentKind.Text:
      return (
        <TapArea onClick={onClick}>
          <AttachmentFile attachment={record} contentPrimary={primary} readonly />
        </TapArea>
      );
    default:
      return <TapArea onClick={onClick}>{withoutTurns(record.displayName ?? record.fileName ?? "")}</TapArea>;
  }
}

function VideoPlaceholder({ onClick }: { onClick?: (event: SyntheticEvent) => void }) {
  return (
    <TapArea className="card-video-placeholder" onClick={onClick}>
      <FaIcon icon="fas fa-video fa-3x" className="text-muted" />
    </TapArea>
  );
}
