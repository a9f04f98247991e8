/*
 * Draws a task as a circle of fixed size, filled from the best source at hand: a photo in the
 * member's entry, else the task's picture, else an icon. The photo is settled first, because it
 * leads to a return with a tile of its own. Picture and icon share one fading circle, which a
 * locked task gets dimmed and without press handling. Both returns use the same frame, on which
 * the status mark hangs.
 */
import { Box, Fade } from "@mui/material";
import { type ReactNode, useState } from "react";
import { useIntl } from "react-intl";
import { AttachmentKind } from "../../core/files/AttachmentKind";
import { FileKinds } from "../../core/files/FileKinds";
import type { ContentKind } from "../../core/programs/ContentKind";
import type { ProgramStatus } from "../../core/programs/ProgramStatus";
import { ImageSize } from "../../core/support/brand/ImageSize";
import { ImageUrl } from "../../core/support/brand/ImageUrl";
import { pressable } from "../../ui/buttons/pressable";
import AttachmentTile from "../../ui/files/AttachmentTile";
import FaIcon from "../../ui/icons/FaIcon";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import type { Dispatch } from "../record/Dispatch";
import TaskStatusMark from "./TaskStatusMark";

type TaskCircleProps = {
  /** "none" draws no mark beside the circle. */
  status?: ProgramStatus | "none";
  /** Address of the task's picture. */
  url?: string;
  /** Icon classes, for a task without a picture. */
  icon?: string;
  iconComplete?: string;
  kind?: ContentKind;
  /** What the member did for the task. A photo in it takes the place of the task's picture. */
  dispatch?: Pick<Dispatch, "attachments"> | null;
  /** Names the task to those who can't see what stands beside the circle. */
  label?: string;
  className?: string;
  onClick?: () => void;
};

const size = 72;

/** The round marker of a task, with its status. */
export default function TaskCircle(props: TaskCircleProps) {
  const { status = "none", url, icon, iconComplete, kind, label, className, onClick } = props;
  const { formatMessage } = useIntl();
  const photo = usePhoto(props.dispatch);
  // For an information task this is false, which React renders as nothing.
  const mark = kind !== "information" && <TaskStatusMark status={status} />;

  if (photo) {
    return (
      <Frame className={className} mark={mark}>
        <AttachmentTile
          id={photo}
          imageOpts={{ circle: true, noClick: true, width: size, height: size }}
          working={<LoadingSpinner sending circle size={20} />}
          onClick={onClick}
        />
      </Frame>
    );
  }

  const isLocked = status === "lock";
  // Empty texts fall back like missing ones. A complete task shows iconComplete or a check, not
  // its icon; either is drawn only when there is no url.
  const shown = status === "complete" ? iconComplete || "fas fa-check" : icon || "fal fa-question";
  const picture = url && (isLocked ? url : ImageUrl.getUrl(url, ImageSize.Icon));
  // The div takes the inline opacity that Fade sets on its child. On the Box itself, that would
  // override the 0.5 of a locked circle.
  return (
    <Frame className={className} mark={!isLocked && mark}>
      <Fade in appear timeout={2000}>
        <div>
          <Box
            {...(!isLocked &&
              onClick && {
                ...pressable(onClick),
                "aria-label": label || formatMessage({ id: "task.open", defaultMessage: "Open task" }),
              })}
            sx={{
              display: "grid",
              placeItems: "center",
              width: size,
              height: size,
              borderRadius: "50%",
              fontSize: 32,
              color: "text.primary",
              bgcolor: "common.white",
              boxShadow: url ? undefined : "inset 0 0 0 1px var(--hairline)",
              ...(isLocked && { opacity: 0.5, filter: "grayscale(1)" }),
            }}
            style={{ background: picture ? `url(${JSON.stringify(picture)}) center / cover` : undefined }}
          >
            {!url && <FaIcon icon={shown} />}
          </Box>
        </div>
      </Fade>
    </Frame>
  );
}

type FrameProps = { className?: string; mark?: ReactNode; children: ReactNode };

function Frame({ className, mark, children }: FrameProps) {
  // The relative position anchors the mark, which places itself absolutely.
  return (
    <Box className={className} sx={{ position: "relative", width: size, height: size, flex: "none" }}>
      {children}
      {mark}
    </Box>
  );
}

/** The photo of the first entry that has an attachment. Later entries don't replace it. */
function usePhoto(dispatch: TaskCircleProps["dispatch"]): string | undefined {
  // Holds the first attachment for as long as the circle stays mounted, even if the entry's list
  // changes.
  const [first, setFirst] = useState(dispatch?.attachments?.[0]);
  const next = first ?? dispatch?.attachments?.[0];
  // Setting state while rendering makes React render again at once. The condition ends this, since
  // first then equals next.
  if (next !== first) setFirst(next);
  // The kept attachment alone is tested: with a video first and a photo second, there is no photo
  // for the circle.
  const isImage = FileKinds.splitContentType(next?.contentType)[0] === AttachmentKind.Image;
  return isImage ? (next?.id ?? undefined) : undefined;
}
