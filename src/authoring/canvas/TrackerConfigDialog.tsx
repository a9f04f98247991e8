/*
 * Shows what trackerSkeleton makes of the document as indented JSON.
 */
import { useState } from "react";
import { useIntl } from "react-intl";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import { trackerSkeleton } from "./trackerSkeleton";

type Props = { document: object; onClose: () => void };

/** Offers the schema for a tracker that stores what members enter on the page. */
export default function TrackerConfigDialog({ document, onClose }: Props) {
  // Worked out on the first render only, so the text stays the same while the dialog is open, even
  // if the document changes. Properties whose title is undefined appear as {}, because
  // JSON.stringify leaves such values out.
  const [skeleton] = useState(() => JSON.stringify(trackerSkeleton(document), null, 2));
  const heading = useIntl().formatMessage({
    id: "canvas.tracker-config",
    defaultMessage: "Use this configuration for the related tracker",
  });
  return (
    <ResponsiveDialog open variant="wide" close={onClose} label={heading}>
      <div className="canvas-skeleton">
        <h2>{heading}</h2>
        <pre>{skeleton}</pre>
      </div>
    </ResponsiveDialog>
  );
}
