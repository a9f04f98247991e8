import { FormattedMessage } from "react-intl";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import type { AdminTabProps } from "../frame/AdminTabProps";
import SecurityGrid from "./SecurityGrid";
import { useGroups } from "./useGroups";

/** The groups that the selected record is there for. */
export default function SecurityTab({ view, opts }: AdminTabProps) {
  const { data: groups, error, retry } = useGroups();
  if (!opts.security) return null;
  const { blocks, query, check, title } = opts.security;
  if (check && !check(view)) {
    return (
      <h3 className="tab-title">
        <FormattedMessage
          id="admin.security.root-only"
          defaultMessage="You can only set security for root level items"
        />
      </h3>
    );
  }
  return (
    <>
      <h3 className="tab-title">
        {title ?? (
          <FormattedMessage id="admin.security.header" defaultMessage="Visible to following groups" />
        )}
      </h3>
      {groups ? (
        <SecurityGrid key={view.id} blocks={blocks} query={query} groups={groups} id={view.id} />
      ) : error ? (
        <LoadFailed error={error} onRetry={retry} />
      ) : (
        <ListSkeleton shape="line" />
      )}
    </>
  );
}
