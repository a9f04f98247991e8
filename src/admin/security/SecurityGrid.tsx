import { useState } from "react";
import { rootFields } from "../../core/server/rootFields";
import { useChangesListed } from "../../core/server/useChangesListed";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { AdminEntity } from "../frame/AdminEntity";
import { blockRows } from "./blockRows";
import EntityGroups from "./EntityGroups";
import NoGroups from "./NoGroups";
import type { SecurityOption } from "./PermissionBlock";
import PermissionTable from "./PermissionTable";
import { steadyList } from "./steadyList";
import { useGroupLinks } from "./useGroupLinks";
import type { Group } from "./useGroups";
import "./security.css";

type SecurityGridProps = Pick<SecurityOption, "blocks" | "query" | "filter"> & {
  groups: readonly Group[];
  /** Shows the groups of this entity alone. */
  id?: string;
};

/** Links groups to the entities that their members may see or use. */
export default function SecurityGrid({ blocks, query, filter, groups, id }: SecurityGridProps) {
  const links = useGroupLinks({ blocks, query });
  const [inPlace] = useState(() => blocks.map(() => steadyList<AdminEntity>()));
  // A new record gets its row. The groups of one alone need no list of records.
  useChangesListed(id ? [] : rootFields(query), links);
  if (groups.length === 0) return <NoGroups />;
  return (
    <WhenLoaded of={links}>
      {({ answer, links }) =>
        id ? (
          <EntityGroups id={id} permission={blocks[0]!.permission} groups={groups} links={links} />
        ) : (
          <PermissionTable
            blocks={blocks.map((block, index) => {
              const listed = blockRows(answer, block, filter);
              return { ...block, listed, rows: inPlace[index]!(listed) };
            })}
            groups={groups}
            links={links}
          />
        )
      }
    </WhenLoaded>
  );
}
