import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import { blockRows } from "./blockRows";
import EntityGroups from "./EntityGroups";
import type { SecurityOption } from "./PermissionBlock";
import PermissionTable from "./PermissionTable";
import { useGroupLinks } from "./useGroupLinks";
import type { Group } from "./useGroups";
import "./security.css";

export type SecurityGridProps = Pick<SecurityOption, "blocks" | "query" | "filter"> & {
  groups: readonly Group[];
  /** Shows the groups of this entity alone. */
  id?: string;
};

/** Links groups to the entities that their members may see or use. */
export default function SecurityGrid({ blocks, query, filter, groups, id }: SecurityGridProps) {
  const { data, error, retry } = useGroupLinks({ blocks, query });
  if (!data) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;
  const { answer, links } = data;
  if (id) {
    return (
      blocks[0] && <EntityGroups id={id} permission={blocks[0].permission} groups={groups} links={links} />
    );
  }
  const filled = blocks.map((block) => ({ ...block, rows: blockRows(answer, block, filter) }));
  return <PermissionTable blocks={filled} groups={groups} links={links} />;
}
