/*
 * Draws one block of the permission grid as a table body: a title, a pair of buttons for each
 * group, and up to eight rows of switches. PermissionTable owns the page number; a turn goes up
 * through `onPage` and comes back as `page`. The buttons press the same store as a single switch
 * does, one link at a time. All of these controls are left out of the tab order, and the table's
 * key handler moves the focus among them.
 */
import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";
import PaginationBar from "../../ui/lists/PaginationBar";
import { groupLinks, type StoredLinks } from "./groupLinks";
import LinkSwitch from "./LinkSwitch";
import type { FilledBlock } from "./PermissionTable";
import type { Group } from "./useGroups";

/**
 * PermissionTable checks its page numbers against this too, so both must use the same size.
 */
export const pageSize = 8;

type PermissionRowsProps = {
  block: FilledBlock;
  groups: readonly Group[];
  links: StoredLinks;
  page: number;
  onPage: (page: number) => void;
};

/** A block of the table: its title, what links or unlinks all rows in sight, and a page of rows. */
export default function PermissionRows({ block, groups, links, page, onPage }: PermissionRowsProps) {
  const { formatMessage } = useIntl();
  const { rows, listed, permission, title } = block;
  // Page 1 holds the rows 8 to 15. The slice ends with the list, so of 17 rows page 2 shows just
  // one.
  const shown = rows.slice(page * pageSize, (page + 1) * pageSize);
  // Works on the page in sight alone: of 20 rows, at most eight are changed by a press.
  const changeAll = (groupId: string, isLinked: boolean) => {
    // Rows that merely keep their place are skipped, as their records are gone. `includes`
    // compares by identity, so `rows` must hold the very objects of `listed`.
    for (const { id } of shown.filter((row) => listed.includes(row))) {
      const ids = [permission, id, groupId] as const;
      // Also those that are so already are sent. Refused, they count by what the server has.
      groupLinks.press({ ids, from: !isLinked, to: isLinked });
    }
  };
  return (
    <tbody>
      <tr className="permission-title">
        <th colSpan={groups.length + 1} scope="rowgroup">
          <div>
            {title}
            {rows.length > pageSize && (
              <PaginationBar index={page} total={rows.length} pageSize={pageSize} onClick={onPage} />
            )}
          </div>
        </th>
      </tr>
      <tr className="permission-toggles">
        <td />
        {groups.map(({ id, name }) => (
          <td key={id}>
            <button
              type="button"
              tabIndex={-1}
              title={formatMessage(texts.linkAll, { name })}
              aria-label={formatMessage(texts.linkAll, { name })}
              onClick={() => changeAll(id, true)}
            >
              <FaIcon icon="fa fa-check-circle" />
            </button>
            <button
              type="button"
              tabIndex={-1}
              title={formatMessage(texts.unlinkAll, { name })}
              aria-label={formatMessage(texts.unlinkAll, { name })}
              onClick={() => changeAll(id, false)}
            >
              <FaIcon icon="fa fa-times-circle" />
            </button>
          </td>
        ))}
      </tr>
      {/* Another page fills the same rows: quicker than new ones, and the focus stays. */}
      {shown.map(({ id, name }, row) => (
        <tr key={row}>
          <th scope="row" title={name ?? undefined}>
            {name}
          </th>
          {groups.map((group) => (
            <td key={group.id}>
              <LinkSwitch
                links={links}
                link={[permission, id, group.id]}
                label={`${name}: ${group.name}`}
                tabIndex={-1}
              />
            </td>
          ))}
        </tr>
      ))}
    </tbody>
  );
}

/**
 * Stands below the component that uses it, which works because it is read while rendering, after
 * the module has run.
 */
const texts = {
  linkAll: { id: "admin.security.link-all", defaultMessage: "Link all to {name}" },
  unlinkAll: { id: "admin.security.unlink-all", defaultMessage: "Unlink all from {name}" },
};
