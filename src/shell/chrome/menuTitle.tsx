import { FormattedMessage } from "react-intl";
import type { MenuEntry } from "../routes/MenuEntry";

/** What a menu calls an entry: the text of its target, else the title that the org gave it. */
export const menuMessage = ({ target, title }: MenuEntry) => ({
  id: `system-menu.${target}`,
  defaultMessage: title || target,
});

export function MenuTitle({ entry }: { entry: MenuEntry }) {
  return (
    <span style={{ textTransform: "capitalize" }}>
      <FormattedMessage {...menuMessage(entry)} />
    </span>
  );
}
