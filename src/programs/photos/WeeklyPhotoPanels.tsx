import { useState } from "react";
import type { ProgramDates, ProgramMeta } from "../../core/programs/programDays";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchDisplayAction } from "../../streams/cards/DispatchDisplayAction";
import FaIcon from "../../ui/components/FaIcon";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import { DispatchDialogs, DispatchEditor } from "../../ui/embedded";
import AttachmentTile from "../../ui/files/AttachmentTile";
import { type PhotoPanel, photoPanels } from "./photoPanels";
import "./photos.css";

export type WeeklyPhotoPanelsProps = {
  program?: ProgramDates;
  meta?: ProgramMeta;
  /** By date. */
  ls: readonly Dispatch[];
  /** Handles of the trackers with which new photos are saved. */
  tracker?: string;
  startTracker?: string;
  empty?: boolean;
};

/** A member's photos through a program. An empty panel takes the photo that is missing. */
export default function WeeklyPhotoPanels(props: WeeklyPhotoPanelsProps) {
  const { program, meta, ls, tracker, startTracker, empty } = props;
  const [opened, setOpened] = useState<PhotoPanel>();
  if (empty) return null;
  if (!program || !meta) return <LoadingSpinner sending circle />;
  const close = () => setOpened(undefined);
  return (
    <div className="photo-panels">
      {photoPanels(program, ls, tracker, startTracker).map((panel) => (
        <Panel key={panel.title} panel={panel} onClick={() => setOpened(panel)} />
      ))}
      {opened?.dispatch && (
        <DispatchDialogs
          dispatchId={opened.dispatch.id}
          userId={opened.dispatch.userId}
          action={DispatchDisplayAction.Open}
          onClose={close}
        />
      )}
      {opened && !opened.dispatch && (
        <DispatchEditor open opts={{ date: opened.date, tracker: opened.tracker }} close={close} />
      )}
    </div>
  );
}

function Panel({ panel, onClick }: { panel: PhotoPanel; onClick: () => void }) {
  const { title, dispatch, tracker } = panel;
  const photo = dispatch?.attachments?.[0]?.id;
  return (
    <button
      type="button"
      className="plain-button photo-panel"
      disabled={!dispatch && !tracker}
      onClick={onClick}
    >
      <span className={tracker && !dispatch ? "photo-box is-wanted" : "photo-box"}>
        {photo && <AttachmentTile id={photo} only="image" imageOpts={{ noClick: true, height: 208 }} />}
        {!dispatch && <FaIcon icon="fal text-muted fa-camera" />}
      </span>
      {title}
    </button>
  );
}
