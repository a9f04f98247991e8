import { useMemo, useState } from "react";
import type { ProgramDates, ProgramMeta } from "../../core/programs/programDays";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import type { Latest } from "../../core/support/state/useLatest";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchService } from "../../dispatch/service/DispatchService";
import { DispatchDisplayAction } from "../../streams/cards/DispatchDisplayAction";
import { DispatchDialogs, DispatchEditor } from "../../ui/embedded";
import AttachmentTile from "../../ui/files/AttachmentTile";
import FaIcon from "../../ui/icons/FaIcon";
import IncompleteNote from "../../ui/loading/IncompleteNote";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import { type PhotoPanel, photoPanels } from "./photoPanels";
import "./photos.css";

type WeeklyPhotoPanelsProps = {
  program?: ProgramDates;
  meta?: ProgramMeta;
  photos: Latest<readonly Dispatch[]>;
  /** Handles of the trackers with which new photos are saved. */
  tracker?: string;
  startTracker?: string;
};

const none: readonly Dispatch[] = [];

/** A member's photos through a program. A panel without one takes it, as soon as it is sure that it's missing. */
export default function WeeklyPhotoPanels(props: WeeklyPhotoPanelsProps) {
  const { program, meta, photos, tracker, startTracker } = props;
  const { data = none, isComplete } = photos;
  const byDate = useMemo(() => DispatchService.sortBy(data, "when", "asc"), [data]);
  const [opened, setOpened] = useState<PhotoPanel>();
  if (!program || !meta) return <LoadingSpinner sending circle />;
  const close = () => setOpened(undefined);
  return (
    <div className="photo-panels">
      <IncompleteNote {...photos} />
      {photoPanels(program, byDate, tracker, startTracker).map((panel) => (
        <Panel key={panel.title} panel={panel} isKnown={isComplete} onClick={() => setOpened(panel)} />
      ))}
      {opened?.dispatch && (
        <DispatchDialogs
          dispatchId={opened.dispatch.id}
          userId={opened.dispatch.userId}
          dispatch={opened.dispatch}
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

type PanelProps = { panel: PhotoPanel; isKnown: boolean; onClick: () => void };

function Panel({ panel, isKnown, onClick }: PanelProps) {
  const { title, dispatch, tracker } = panel;
  const isWanted = isKnown && !dispatch && Boolean(tracker);
  const photo = dispatch?.attachments?.[0]?.id;
  return (
    <button
      type="button"
      className="plain-button photo-panel"
      disabled={!dispatch && !isWanted}
      onClick={onClick}
    >
      <span className="photo-box" style={isWanted ? { borderColor: BrandConfig.look.accent } : undefined}>
        {photo && <AttachmentTile id={photo} only="image" imageOpts={{ noClick: true, height: 208 }} />}
        {!dispatch && isKnown && <FaIcon icon="fal text-muted fa-camera" />}
      </span>
      {title}
    </button>
  );
}
