import { useState } from "react";
import { FormattedMessage } from "react-intl";
import ResponsiveDialog from "../../ui/components/ResponsiveDialog";
import { trackerSkeleton } from "./trackerSkeleton";

type Props = { document: object; onClose: () => void };

/** Offers the schema for a tracker that stores what members enter on the page. */
export default function TrackerConfigDialog({ document, onClose }: Props) {
  const [skeleton] = useState(() => JSON.stringify(trackerSkeleton(document), null, 2));
  return (
    <ResponsiveDialog
      open
      variant="wide"
      close={onClose}
      title={
        <FormattedMessage
          id="canvas.tracker-config"
          defaultMessage="Use this configuration for the related tracker"
        />
      }
    >
      <pre className="canvas-skeleton">{skeleton}</pre>
    </ResponsiveDialog>
  );
}
