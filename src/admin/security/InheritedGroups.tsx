import { rootFields } from "../../core/server/rootFields";
import { useChangesListed } from "../../core/server/useChangesListed";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { AdminEntity } from "../frame/AdminEntity";
import { blockRows } from "./blockRows";
import type { SecurityOption } from "./PermissionBlock";
import { useGroupLinks } from "./useGroupLinks";
import type { Group } from "./useGroups";

type Props = Pick<SecurityOption, "blocks" | "query"> & { id: string; groups: readonly Group[] };

/** Who sees a record below others: the groups that one above it was given, or itself while it was at the top. */
export default function InheritedGroups({ blocks, query, id, groups }: Props) {
  const loaded = useGroupLinks({ blocks, query });
  useChangesListed(rootFields(query), loaded);
  const block = blocks[0]!;
  return (
    <WhenLoaded of={loaded}>
      {({ answer, links }) => {
        const given = withThoseAbove(id, blockRows(answer, block)).map((record) => ({
          ...record,
          seeing: groups.filter((group) => links.has([block.permission, record.id, group.id])),
        }));
        const open = given.filter(({ seeing }) => seeing.length > 0);
        if (open.length === 0) return <p>---</p>;
        return open.map((record) => (
          <p key={record.id}>
            {record.name}: {record.seeing.map(({ name }) => name).join(", ")}
          </p>
        ));
      }}
    </WhenLoaded>
  );
}

function withThoseAbove(
  id: string,
  records: readonly AdminEntity[],
  path: readonly AdminEntity[] = [],
): readonly AdminEntity[] {
  const record = records.find((each) => each.id === id);
  // Somebody may have put a record below itself, or deleted the one above it.
  return !record || path.includes(record)
    ? path
    : withThoseAbove(record.parent ?? "", records, [...path, record]);
}
