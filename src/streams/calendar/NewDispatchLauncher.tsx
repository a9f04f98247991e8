import { ListItemIcon, Menu, MenuItem } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useSession } from "../../core/server/useSession";
import { IconColorTable } from "../../ui/components/IconColorTable";
import { DispatchEditor } from "../../ui/embedded";
import type { DispatchEditorOptions } from "../editor/DispatchEditorOptions";

export type NewDispatchLauncherProps = {
  /** "YYYY-MM-DD" */
  date?: string;
  user?: string;
  swimlane?: string;
  active?: boolean;
  close: () => void;
};

/** Offers the org's shortcuts for a new dispatch on a day; without any, the editor opens at once. */
export default function NewDispatchLauncher(props: NewDispatchLauncherProps) {
  const { date, user, swimlane, active = false, close } = props;
  const session = useSession();
  const [shortcuts] = useState(() => session.getRecipe());
  const [chosen, setChosen] = useState<DispatchEditorOptions | undefined>(
    shortcuts.length ? undefined : { date },
  );
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);

  const choose = (options: DispatchEditorOptions = {}) =>
    setChosen({ ...options, ...(date && { date }), ...(user && { user }), ...(swimlane && { swimlane }) });
  return (
    <span ref={setAnchor}>
      {chosen && <DispatchEditor open={active} opts={chosen} close={() => close()} />}
      {!chosen && active && anchor && (
        <Menu open anchorEl={anchor} onClose={close}>
          {shortcuts.map((shortcut, index) => (
            <MenuItem key={index} onClick={() => choose(shortcut.options as DispatchEditorOptions)}>
              <ListItemIcon>
                <i aria-hidden className={IconColorTable.Instance.iconClass(shortcut.icon)} />
              </ListItemIcon>
              {shortcut.title || shortcut.name}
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
