import { useStorePart } from "../../core/support/state/Store";
import { groupLinks, type LinkIds, type StoredLinks } from "./groupLinks";

type LinkSwitchProps = {
  link: LinkIds;
  links: StoredLinks;
  /** Of the element, where a label stands beside it. */
  id?: string;
  label?: string;
  tabIndex?: number;
};

/** Links a group and an entity. A plain element: a grid has hundreds. */
export default function LinkSwitch({ link, links, id, label, tabIndex }: LinkSwitchProps) {
  const pending = useStorePart(groupLinks, () => groupLinks.since(links.askedAt, link));
  const isLinked = links.has(link);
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
      aria-disabled={pending?.isChanging ?? false}
      onClick={() => pending?.isChanging || groupLinks.press({ ids: link, from: isLinked, to: !isLinked })}
    />
  );
}
