import { FormattedMessage } from "react-intl";
import { GroupsByUserService } from "../../core/server/GroupsByUserService";
import { useLatest } from "../../core/support/state/useLatest";
import ScrollArea from "../../ui/layout/ScrollArea";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import type { TabContentProps } from "./TabContentProps";

/** The groups that a user belongs to. */
export default function GroupsTab({ margin, id }: TabContentProps) {
  const { data, error, retry } = useLatest(() => loadGroups(id), [id]);
  if (!data) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;
  return (
    <ScrollArea margin={margin}>
      {data.length === 0 && (
        <Empty
          icon="users"
          title={<FormattedMessage id="profile.no-groups" defaultMessage="In no group yet." />}
        />
      )}
      <ul className="profile-list">
        {data.map((group) => (
          <li key={group.id}>
            <strong dir="auto">{group.name}</strong>
            {group.description && (
              <div className="text-muted" dir="auto">
                {group.description}
              </div>
            )}
          </li>
        ))}
      </ul>
    </ScrollArea>
  );
}

async function loadGroups(userId: string) {
  const { data } = await GroupsByUserService.Instance.groupsByUser(userId);
  return data?.groupsByUserId ?? [];
}
