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
    <ul className="entity-groups">
      {groups.map((group) => (
        <li key={group.id}>
          <label htmlFor={group.id}>
            <LinkSwitch links={links} entity={permission} entityId={id} groupId={group.id} id={group.id} />
            {group.name}
          </label>
        </li>
      ))}
    </ul>
  );
}
