import { Link } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import type { ResolvedMenuEntry } from "../routes/MenuEntry";

/** What makes a tab or a line of a menu lead where its entry does: to a screen, or to an address outside. */
export function entryLink({ path = "/", options }: ResolvedMenuEntry) {
  if (path !== "link") return { component: Link, to: path };
  const openLink = () => {
    if (options?.url) NativeBridge.openUrl(options.url, options.system !== false);
  };
  return { component: "button", onClick: openLink };
}
