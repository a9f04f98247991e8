/*
 * Offers two icon buttons for list and hours. The caller holds the view and hears of each click,
 * also on the view that is already shown.
 */
import { IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";
import type { ScheduleView } from "./ScheduleViewProps";

type ScheduleViewToggleProps = {
  view: ScheduleView;
  hideSwitch?: boolean;
  onChange: (view: ScheduleView) => void;
};

export default function ScheduleViewToggle({ view, hideSwitch, onChange }: ScheduleViewToggleProps) {
  const { formatMessage } = useIntl();
  // Stays below useIntl, since hooks have to run on every render.
  if (hideSwitch) return null;
  const names = {
    list: formatMessage({ id: "schedule.list", defaultMessage: "List" }),
    grid: formatMessage({ id: "schedule.grid", defaultMessage: "Hours" }),
  };
  // An icon has no text, so its name goes into aria-label and its state into aria-pressed.
  const button = (of: ScheduleView, icon: string) => (
    <IconButton
      aria-label={names[of]}
      aria-pressed={view === of}
      color={view === of ? "primary" : "default"}
      onClick={() => onChange(of)}
    >
      <FaIcon icon={`fal fa-${icon}`} />
    </IconButton>
  );
  return (
    <div className="schedule-switch">
      {button("list", "list")}
      {button("grid", "th-large")}
    </div>
  );
}
