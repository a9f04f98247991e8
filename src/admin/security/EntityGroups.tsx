import LongList from "../../ui/lists/LongList";
import type { GroupLinks } from "./GroupLinks";
import LinkSwitch from "./LinkSwitch";
import type { PermissionKey } from "./PermissionBlock";
import type { Group } from "./useGroups";

type EntityGroupsProps = {
  id: string;
  permission: PermissionKey;
  groups: readonly Group[];
  links: GroupLinks;
};

/** The groups that hold the permission on one entity. */
export default function EntityGroups({ id, permission, groups, links }: EntityGroupsProps) {
  return (
    <div className="entity-groups">
      <LongList
        items={groups}
        rowHeight={36}
        renderItem={(group) => (
          <label htmlFor={group.id}>
            <LinkSwitch links={links} entity={permission} entityId={id} groupId={group.id} id={group.id} />
            {group.name}
          </label>
        )}
      />
    </div>
  );
}
