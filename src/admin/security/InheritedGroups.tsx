import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { AdminEntity } from "../frame/AdminEntity";
import { blockRows } from "./blockRows";
import type { SecurityOption } from "./PermissionBlock";
import { useGroupLinks } from "./useGroupLinks";
import type { Group } from "./useGroups";

type Props = Pick<SecurityOption, "blocks" | "query"> & { id: string; groups: readonly Group[] };

/** Who sees a record below others: whoever was given one of these, or itself while it was at the top. */
export default function InheritedGroups({ blocks, query, id, groups }: Props) {
  const loaded = useGroupLinks({ blocks, query });
  const block = blocks[0]!;
  return (
    <WhenLoaded of={loaded}>
      {({ answer, links }) => {
        const path = withThoseAbove(id, blockRows(answer, block));
        const seeing = groups.filter((group) =>
          path.some((each) => links.has([block.permission, each, group.id])),
        );
        return <p>{seeing.map(({ name }) => name).join(", ") || "---"}</p>;
      }}
    </WhenLoaded>
  );
}

function withThoseAbove(id: string, records: readonly AdminEntity[], path = [id]): readonly string[] {
  const above = records.find((record) => record.id === id)?.parent;
  // Somebody may have put a record below itself.
  return !above || path.includes(above) ? path : withThoseAbove(above, records, [...path, above]);
}
