import { useSyncExternalStore } from "react";
import type { LinkIdentity } from "./GroupLinkService";
import type { GroupLinks } from "./GroupLinks";

type LinkSwitchProps = LinkIdentity & {
  links: GroupLinks;
  /** Of the element, where a label stands beside it. */
  id?: string;
  label?: string;
  tabIndex?: number;
};

/** Links a group and an entity. A plain element: a grid has hundreds. */
export default function LinkSwitch({ links, id, label, tabIndex, ...link }: LinkSwitchProps) {
  const { isLinked, isChanging } = useSyncExternalStore(links.listen, () => links.stateOf(link));
  return (
    <button
      type="button"
      role="switch"
      id={id}
      className="link-switch"
      aria-label={label}
      tabIndex={tabIndex}
      aria-checked={isLinked}
      // Not disabled, which would drop the focus.
      aria-disabled={isChanging}
      onClick={() => isChanging || links.change(link, !isLinked)}
    />
  );
}
