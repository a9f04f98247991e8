/*
 * Lays out the grid of groups and entities and keeps which page each block is on. The bar of a
 * block and the arrow keys both go through `turn`, which checks the page before it is stored;
 * PermissionRows then gets it back and cuts out its rows. The blocks are deferred, so the head can
 * appear before the many switches.
 */
import { type KeyboardEvent, startTransition, useDeferredValue, useState } from "react";
import { FormattedMessage } from "react-intl";
import type { AdminEntity } from "../frame/AdminEntity";
import type { StoredLinks } from "./groupLinks";
import { moveFocus } from "./moveFocus";
import type { PermissionBlock } from "./PermissionBlock";
import PermissionRows, { pageSize } from "./PermissionRows";
import type { Group } from "./useGroups";

export type FilledBlock = PermissionBlock & {
  /**
   * What is drawn, including records that are gone, so that the rows below them don't move up.
   */
  rows: readonly AdminEntity[];
  /** Those of the rows that there still are. */
  listed: readonly AdminEntity[];
};

type PermissionTableProps = { blocks: readonly FilledBlock[]; groups: readonly Group[]; links: StoredLinks };

/**
 * The initial value of the deferred blocks: the first render draws the head alone, and React
 * follows with the real ones.
 */
const none: readonly FilledBlock[] = [];

/** A switch for each entity, downwards, and each group, across. */
export default function PermissionTable({ groups, links, ...props }: PermissionTableProps) {
  // A page of rows has a switch for each group, so it is drawn piece by piece.
  const blocks = useDeferredValue(props.blocks, none);
  // Pages by the block's `list`, which must differ between blocks. One that isn't in here is on
  // page 0.
  const [pages, setPages] = useState<Record<string, number>>({});
  const turn = ({ list, rows }: FilledBlock, to: (page: number) => number) =>
    startTransition(() =>
      setPages((shown) => {
        // Counted from the latest state inside the updater, so quick presses in a row add up.
        const page = to(shown[list] ?? 0);
        // Of 17 rows, page 2 is allowed, as 16 < 17, and page 3 is not, as 24 is beyond them.
        // Returning the same object leaves the state as it is.
        return page >= 0 && page * pageSize < rows.length ? { ...shown, [list]: page } : shown;
      }),
    );

  function handleKey(event: KeyboardEvent<HTMLTableElement>) {
    // Moving the focus comes first. Only a key that moveFocus didn't use can turn a page.
    if (moveFocus(event)) return event.preventDefault();
    const step = { ArrowLeft: -1, ArrowRight: 1 }[event.key];
    const first = blocks[0];
    // Other keys have no step, and before the deferred blocks arrive there is nothing to turn.
    // Both keep what the browser does by default.
    if (!step || !first) return;
    event.preventDefault();
    // The arrows turn the first block alone; the others are turned with their own bars.
    turn(first, (page) => page + step);
  }

  return (
    <div className="permission-table">
      {/* biome-ignore lint/a11y/noNoninteractiveElementToInteractiveRole: its cells are controls, which makes it a grid */}
      <table role="grid" tabIndex={0} onKeyDown={handleKey} style={{ "--groups": groups.length } as object}>
        <thead>
          <tr>
            <th scope="col">
              <FormattedMessage id="admin.security.groups" defaultMessage="Groups" />
            </th>
            {groups.map(({ id, name }) => (
              <th key={id} scope="col" title={name}>
                <span>{name}</span>
              </th>
            ))}
          </tr>
        </thead>
        {blocks.map((block) => (
          <PermissionRows
            key={block.list}
            block={block}
            groups={groups}
            links={links}
            page={pages[block.list] ?? 0}
            onPage={(page) => turn(block, () => page)}
          />
        ))}
      </table>
    </div>
  );
}
