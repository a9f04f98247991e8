import { Button, Collapse, IconButton, Stack, Typography } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { say } from "../../../locales/say";
import { WikiPageDialog } from "../../../ui/embedded";
import FieldCaption from "../../../ui/forms/FieldCaption";
import FaIcon from "../../../ui/icons/FaIcon";
import ImagePreview from "../../../ui/media/ImagePreview";
import type { CaptureControlProps } from "../CaptureControlProps";

/** Buttons that ask the host for photos, videos and files, or that open a wiki page, below a picture that helps. */
export default function TriggerCapture(props: CaptureControlProps) {
  const picture = props.component.$capture?.helperImage?.url;
  return (
    <>
      {picture && <ImagePreview url={picture} style={{ maxHeight: 240 }} />}
      <TriggerButtons {...props} />
    </>
  );
}

function TriggerButtons(props: CaptureControlProps) {
  const { component, onTrigger, disabled } = props;
  const { trigger = "camera" } = component.$capture ?? {};
  switch (trigger) {
    case "photo":
      return <PhotoButtons {...props} />;
    case "video":
      return (
        <MediaButtons
          {...props}
          buttons={[
            { icon: "far fa-video", caption: say("button.take-video", "Take video"), kind: "video" },
            { icon: "far fa-image", caption: say("button.add-video", "Add video"), kind: "library" },
          ]}
        />
      );
    case "wiki":
      return <WikiButton {...props} />;
    default:
      return (
        <Button
          fullWidth
          size="large"
          variant="outlined"
          disabled={disabled}
          onClick={() => onTrigger?.(trigger)}
        >
          {component.title}
        </Button>
      );
  }
}

function PhotoButtons(props: CaptureControlProps) {
  const { component, fileCount = 0 } = props;
  const wanted = Number(component.$capture?.attachmentCount ?? -1);
  const isComplete = wanted !== -1 && fileCount >= wanted;
  return (
    <div>
      {component.title && <FieldCaption>{component.title}</FieldCaption>}
      <Collapse in={!isComplete} timeout={{ enter: 0, exit: 1200 }} unmountOnExit>
        <MediaButtons
          {...props}
          buttons={[
            { icon: "far fa-camera", caption: say("button.take-photo", "Take photo"), kind: "camera" },
            { icon: "far fa-image", caption: say("button.add-photo", "Add photo"), kind: "library" },
          ]}
        />
      </Collapse>
      {wanted !== -1 && (
        <Typography role="status" color="textSecondary" sx={{ textAlign: "center" }}>
          {isComplete ? (
            <FormattedMessage id="message.add-photo-completed" defaultMessage="All photos added" />
          ) : (
            <FormattedMessage
              id="message.add-photo-pending"
              defaultMessage="{count, plural, =0 {Please add} one {Please add one photo} other {Please add # photos}}"
              values={{ count: wanted - fileCount }}
            />
          )}
        </Typography>
      )}
    </div>
  );
}

type MediaButton = { icon: string; caption: string; kind: string };

function MediaButtons({ buttons, onTrigger, disabled }: CaptureControlProps & { buttons: MediaButton[] }) {
  return (
    <Stack direction="row" sx={{ justifyContent: "space-evenly", py: 1 }}>
      {buttons.map(({ icon, caption, kind }) => (
        <Stack key={kind} component="label" spacing={0.5} sx={{ alignItems: "center", cursor: "pointer" }}>
          <IconButton
            disabled={disabled}
            onClick={() => onTrigger?.(kind)}
            sx={{ width: 56, height: 56, border: 1, borderColor: "divider", color: "primary.main" }}
          >
            <FaIcon icon={icon} />
          </IconButton>
          <Typography variant="caption" sx={{ textTransform: "uppercase" }}>
            {caption}
          </Typography>
        </Stack>
      ))}
    </Stack>
  );
}

function WikiButton({ component, disabled }: CaptureControlProps) {
  const [isOpen, setOpen] = useState(false);
  const page = component.$capture?.wiki;
  if (!page) return null;
  return (
    <>
      <Button variant="outlined" disabled={disabled} onClick={() => setOpen(true)}>
        {component.title}
      </Button>
      {isOpen && <WikiPageDialog id={page} title={component.title} open close={() => setOpen(false)} />}
    </>
  );
}
