/*
 * Draws a labelled switch for each group that LongList renders, all for a single entity. The
 * group's id ties the label to its switch, so a press on the name works the switch too; the ids
 * must therefore be unique on the page.
 */
import LongList from "../../ui/lists/LongList";
import type { StoredLinks } from "./groupLinks";
import LinkSwitch from "./LinkSwitch";
import type { PermissionKey } from "./PermissionBlock";
import type { Group } from "./useGroups";

type EntityGroupsProps = {
  id: string;
  permission: PermissionKey;
  groups: readonly Group[];
  links: StoredLinks;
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
            <LinkSwitch links={links} link={[permission, id, group.id]} id={group.id} />
            {group.name}
          </label>
        )}
      />
    </div>
  );
}
