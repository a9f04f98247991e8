/*
 * Draws the buttons that choose a filter for the managed channels, and the one that clears the
 * completed ones. It keeps no state: the chosen filter comes from outside, and each press is
 * passed on.
 */
import { Button, ToggleButton, ToggleButtonGroup, Tooltip } from "@mui/material";
import { FormattedMessage } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";
import { ManagedFilter } from "../ManagedFilter";
import { iconFilter, iconTitle } from "../managedRules";

type ManagedFilterBarProps = {
  filter: string;
  setFilter: (filter: string) => void;
  onClear: () => void;
};

/**
 * The buttons appear in this order. The rules also know filters for all and for archived channels,
 * which have no button, so with one of those none is lit.
 */
const filters = [ManagedFilter.Active, ManagedFilter.Escalate, ManagedFilter.Complete, ManagedFilter.Unread];

export default function ManagedFilterBar({ filter, setFilter, onClear }: ManagedFilterBarProps) {
  // An exclusive group reports null when the lit button is pressed again. That is ignored, so a
  // filter can be exchanged but not switched off.
  return (
    <div className="channel-filter">
      <ToggleButtonGroup
        exclusive
        fullWidth
        size="small"
        color="primary"
        value={filter}
        onChange={(_, chosen: string | null) => chosen && setFilter(chosen)}
      >
        {filters.map((name) => (
          <ToggleButton key={name} value={name} aria-label={iconTitle(name)} title={iconTitle(name)}>
            <FaIcon icon={iconFilter(name) ?? ""} />
          </ToggleButton>
        ))}
      </ToggleButtonGroup>
      <Tooltip
        title={
          <FormattedMessage id="chat.managed-clear" defaultMessage="Mark all completed channels as read" />
        }
      >
        <Button color="inherit" onClick={onClear}>
          <FormattedMessage id="button.clear" defaultMessage="Clear" />
        </Button>
      </Tooltip>
    </div>
  );
}
