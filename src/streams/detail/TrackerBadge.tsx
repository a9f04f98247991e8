import { useState } from "react";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { Tracker } from "../../dispatch/trackers/Tracker";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import Icon from "../../ui/icons/Icon";

type Props = {
  dispatch: Dispatch;
  /** Once it is known. */
  tracker?: Tracker;
};

/** The icon of the tracker that an entry was made with; a touch tells what that is. */
export default function TrackerBadge({ dispatch, tracker }: Props) {
  const [isOpen, setOpen] = useState(false);
  const schema = tracker?.schema;
  if (!dispatch.trackerId || (schema?.$options?.showTitle ?? "yes") !== "yes") return null;
  const title = schema?.title || tracker?.displayName || dispatch.trackerName || tracker?.name;
  const icon = (
    <Icon
      icon={tracker?.icon ?? dispatch.icon}
      exponent
      className="text-muted"
      style={{ fontSize: 26, lineHeight: "48px" }}
    />
  );
  return (
    <>
      <button
        type="button"
        className="plain-button tracker-badge"
        aria-label={title}
        aria-haspopup="dialog"
        onClick={() => setOpen(true)}
      >
        {icon}
      </button>
      {isOpen && (
        <ResponsiveDialog open variant="slider" title={title} close={() => setOpen(false)}>
          <div className="tracker-about">
            {icon}
            <p>{schema?.description}</p>
          </div>
        </ResponsiveDialog>
      )}
    </>
  );
}
