import { FormattedMessage, type MessageDescriptor } from "react-intl";
import type { MenuEntry } from "../routes/MenuEntry";

/** The client's own titles, which an org's menus may have kept. */
const ownTitles: Record<string, MessageDescriptor> = {
  stream: { id: "stream.title", defaultMessage: "Stream" },
  calendar: { id: "header.calendar", defaultMessage: "Calendar" },
  chat: { id: "chat.title", defaultMessage: "Chat" },
  administration: { id: "console.title", defaultMessage: "Administration" },
};

/** What a menu calls an entry: the text of its target, else the title that the org gave it. */
export function menuMessage({ target, title }: MenuEntry): MessageDescriptor {
  const name = title || target;
  return ownTitles[name] ?? { id: `system-menu.${target}`, defaultMessage: name };
}

export function MenuTitle({ entry }: { entry: MenuEntry }) {
  return (
    <span style={{ textTransform: "capitalize" }}>
      <FormattedMessage {...menuMessage(entry)} />
    </span>
  );
}
