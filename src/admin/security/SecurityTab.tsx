/*
 * Shows which groups the selected record is there for, as the page's `security` option says. A
 * record that can be linked itself gets switches; another gets a note and a plain list of the
 * groups that come from above it. Without the option the tab is empty.
 */
import { FormattedMessage } from "react-intl";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { AdminTabProps } from "../frame/AdminTabProps";
import InheritedGroups from "./InheritedGroups";
import SecurityGrid from "./SecurityGrid";
import { useGroups } from "./useGroups";

/** The groups that the selected record is there for. */
export default function SecurityTab({ view, opts }: AdminTabProps) {
  // Stands before the early return, as hooks must run in the same order on each render.
  const groups = useGroups();
  if (!opts.security) return null;
  const { blocks, query, check, title } = opts.security;
  const isSetHere = !check || check(view);
  return (
    <>
      {!isSetHere && (
        <h3 className="tab-title">
          <FormattedMessage
            id="admin.security.root-only"
            defaultMessage="You can only set security for root level items"
          />
        </h3>
      )}
      <h3 className="tab-title">
        {title ?? (
          <FormattedMessage id="admin.security.header" defaultMessage="Visible to following groups" />
        )}
      </h3>
      <WhenLoaded of={groups}>
        {(all) => {
          // Both take the same props, so only the component is chosen. Given an id, SecurityGrid
          // shows the groups of that record instead of the table.
          const Groups = isSetHere ? SecurityGrid : InheritedGroups;
          return <Groups blocks={blocks} query={query} groups={all} id={view.id} />;
        }}
      </WhenLoaded>
    </>
  );
}
