import { ListItemIcon, ListItemText, Menu, MenuItem } from "@mui/material";
import { useLatest } from "../../../core/support/state/useLatest";
import { readTrackers } from "../../../programs/schedules/readTrackers";
import Icon from "../../../ui/icons/Icon";
import ListSkeleton from "../../../ui/loading/ListSkeleton";
import LoadFailed from "../../../ui/loading/LoadFailed";

type TrackerMenuProps = {
  trackerId?: string | null;
  /** Gets nothing when the chosen tracker was chosen again. */
  onChange: (trackerId?: string) => void;
  open: boolean;
  toggle: () => void;
  anchor: Element | null;
};

export default function TrackerMenu({ trackerId, onChange, open, toggle, anchor }: TrackerMenuProps) {
  const { data: trackers, error, retry } = useLatest(readTrackers, []);
  return (
    <Menu
      open={open}
      onClose={toggle}
      anchorEl={anchor}
      slotProps={{ paper: { sx: { width: 300, maxHeight: 450 } } }}
    >
      {Boolean(error) && <LoadFailed error={error} onRetry={retry} />}
      {!trackers && !error && <ListSkeleton shape="line" />}
      {trackers?.map(({ id, name, icon, color }) => (
        <MenuItem
          key={id}
          selected={id === trackerId}
          onClick={() => onChange(id === trackerId ? undefined : (id ?? undefined))}
        >
          <ListItemIcon>
            <Icon icon={icon} color={color} />
          </ListItemIcon>
          <ListItemText primary={name} slotProps={{ primary: { noWrap: true, dir: "auto" } }} />
        </MenuItem>
      ))}
    </Menu>
  );
}
