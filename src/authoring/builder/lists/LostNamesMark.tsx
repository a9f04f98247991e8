/*
 * Marks an entry whose path is among the lost names that a provider higher up hands down, so the
 * names needn't pass through each list as props. Without a provider the list is empty and no mark
 * is drawn.
 */
import { createContext, use } from "react";
import { useIntl } from "react-intl";
import { lostNameText } from "../../../ui/forms/choice/pluck";
import FaIcon from "../../../ui/icons/FaIcon";
import type { LostName } from "../../sections/names";

/** What the document's entries name in vain. */
export const LostNames = createContext<readonly LostName[]>([]);

/** Stands beside an entry that names something which isn't there. */
export default function LostNamesMark({ entry }: { entry: string }) {
  const { formatMessage } = useIntl();
  const lost = use(LostNames).filter((each) => each.entry === entry);
  if (lost.length === 0) return null;
  // An entry can name the same lost thing twice; the label tells it once.
  const names = new Set(lost.map(({ name }) => name));
  const label = [...names].map((name) => formatMessage(lostNameText, { name })).join(" ");
  return (
    <span role="img" aria-label={label} title={label} className="lost-names">
      <FaIcon icon="fas fa-exclamation-triangle" />
    </span>
  );
}
