import { ButtonBase } from "@mui/material";
import { SessionService } from "../../../core/server/SessionService";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import Icon from "../../../ui/icons/Icon";
import DispatchSecurityIcon from "../../cards/DispatchSecurityIcon";

type EditorTrackerLineProps = {
  id?: string | null;
  options?: TrackerOptions;
  /** Who may read it is decided here, not by a swimlane. */
  hasSecurity: boolean;
  security?: string | null;
  onClick: () => void;
};

/** What kind of entry it is, and who may read it. */
export default function EditorTrackerLine(props: EditorTrackerLineProps) {
  const { id, options, hasSecurity, security, onClick } = props;
  if (!id || options?.showTitle === "no") return null;
  const tracker = SessionService.Instance.getTrackerList().find((entry) => entry.id === id);
  return (
    <ButtonBase className="editor-line" onClick={onClick}>
      {options && <Icon icon={tracker?.icon} exponent />}
      <span dir="auto" className="text-truncate">
        {tracker?.displayName || tracker?.name}
      </span>
      <DispatchSecurityIcon setting={hasSecurity && options?.security} security={security} />
    </ButtonBase>
  );
}
