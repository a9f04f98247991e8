import { ListItemIcon, Menu, MenuItem } from "@mui/material";
import { type SyntheticEvent, useState } from "react";
import { FormattedMessage } from "react-intl";
import { EntryVisibility } from "../../core/org/EntryVisibility";
import { useSession } from "../../core/server/useSession";
import { DispatchEditor } from "../../ui/embedded";
import { IconColorTable } from "../../ui/icons/IconColorTable";
import { useLastingState } from "../../ui/layout/thrownPage";
import type { DispatchEditorOptions } from "../editor/DispatchEditorOptions";

type NewDispatchLauncherProps = {
  /** "YYYY-MM-DD" */
  date?: string;
  user?: string;
  swimlane?: string;
  active?: boolean;
  close: () => void;
};

const keep = (event: SyntheticEvent) => event.stopPropagation();

/** Offers the org's shortcuts for a new dispatch on a day; without any, the editor opens at once. */
export default function NewDispatchLauncher(props: NewDispatchLauncherProps) {
  const { date, user, swimlane, active = false, close } = props;
  const session = useSession();
  // Others open a form or share something, which belongs to no day.
  const [shortcuts] = useState(() =>
    session.getRecipe().filter((entry) => entry.target === "post" && EntryVisibility.shouldDisplay(entry)),
  );
  const optionsOf = (options: DispatchEditorOptions = {}) => ({
    ...options,
    ...(date && { date }),
    ...(user && { user }),
    ...(swimlane && { swimlane }),
  });
  const [chosen, setChosen] = useLastingState<DispatchEditorOptions | undefined>(
    `new entry ${date}`,
    shortcuts.length ? undefined : optionsOf(),
  );
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);

  return (
    // The cells around it open it with these events, and those of the editor reach them, too.
    // biome-ignore lint/a11y/noStaticElementInteractions: it does nothing
    <span ref={setAnchor} onDoubleClick={keep} onContextMenu={keep}>
      {chosen && <DispatchEditor open={active} opts={chosen} close={() => close()} />}
      {!chosen && active && anchor && (
        <Menu open anchorEl={anchor} onClose={close}>
          {shortcuts.map((shortcut, index) => (
            <MenuItem
              key={index}
              onClick={() => setChosen(optionsOf(shortcut.options as DispatchEditorOptions))}
            >
              <ListItemIcon>
                <i aria-hidden className={IconColorTable.Instance.iconClass(shortcut.icon)} />
              </ListItemIcon>
              <bdi>{shortcut.title || shortcut.name}</bdi>
            </MenuItem>
          ))}
          <MenuItem onClick={close} sx={{ color: "error.main" }}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </MenuItem>
        </Menu>
      )}
    </span>
  );
}
