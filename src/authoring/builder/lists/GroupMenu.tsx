/*
 * Opens a menu at the given element with the groups that useFreeGroups leaves over from `taken`,
 * and hands the value of the chosen one to the caller.
 */
import { Menu, MenuItem } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { useFreeGroups } from "../useFreeGroups";

type Props = {
  anchor: HTMLElement;
  taken: readonly string[];
  onChoose: (group: string) => void;
  onClose: () => void;
};

/** Asks for whom a new entry is. */
export default function GroupMenu({ anchor, taken, onChoose, onClose }: Props) {
  // With no group left, a disabled line says so, as the menu would otherwise open empty.
  const groups = useFreeGroups(taken);
  return (
    <Menu open anchorEl={anchor} onClose={onClose}>
      {groups.map(({ value, display }) => (
        <MenuItem key={value} onClick={() => onChoose(value)}>
          {display}
        </MenuItem>
      ))}
      {groups.length === 0 && (
        <MenuItem disabled>
          <FormattedMessage id="builder.no-more-groups" defaultMessage="Every group has one" />
        </MenuItem>
      )}
    </Menu>
  );
}
