import { IconButton } from "@mui/material";
import { useDeferredValue, useMemo, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { useChangingList } from "../../core/entities/useChangingList";
import ActivityBar from "../../ui/components/ActivityBar";
import Empty from "../../ui/components/Empty";
import FaIcon from "../../ui/components/FaIcon";
import PaginationBar from "../../ui/components/PaginationBar";
import SaveErrorSnackbar from "../../ui/components/SaveErrorSnackbar";
import SearchInput from "../../ui/components/SearchInput";
import WhenLoaded from "../../ui/components/WhenLoaded";
import { useNextFocus } from "../../ui/forms/useNextFocus";
import DropletHead from "./DropletHead";
import DropletRow from "./DropletRow";
import { DropletService } from "./DropletService";
import { type DropletSort, isSameText, matchingRows, sortedRows, textOf } from "./dropletRows";
import TypedDropletRow from "./TypedDropletRow";
import { type TypedRow, useTypedRows } from "./useTypedRows";
import "./droplets.css";

const pageSize = 7;

export type DropletsTabProps = { view: { id: string; name?: string | null } };

/** The rows of a droplet, to read, search and write. */
export default function DropletsTab({ view }: DropletsTabProps) {
  // Another droplet is another table.
  return <DropletTable key={view.id} view={view} />;
}

function DropletTable({ view: { id: dropletId, name } }: DropletsTabProps) {
  const { formatMessage, locale } = useIntl();
  const title = formatMessage({ id: "admin.menu.droplets", defaultMessage: "Droplets" });
  const rows = useChangingList(
    DropletService.Instance,
    () => DropletService.Instance.listDroplet(dropletId),
    [dropletId],
  );
  const typing = useTypedRows(dropletId, name || title, rows);
  const [search, setSearch] = useState<string>();
  const [sort, setSort] = useState<DropletSort>();
  const [page, setPage] = useState(0);
  const [opened, setOpened] = useState<string>();
  const table = useRef<HTMLTableElement>(null);
  const focusNext = useNextFocus();

  const wanted = useDeferredValue(search);
  const sorted = useMemo(() => sortedRows(rows.data ?? [], sort, locale), [rows.data, sort, locale]);
  const found = useMemo(() => matchingRows(sorted, wanted), [sorted, wanted]);
  const lastPage = Math.max(Math.ceil(found.length / pageSize) - 1, 0);
  const shownPage = Math.min(page, lastPage);
  const shown = found.slice(shownPage * pageSize, (shownPage + 1) * pageSize);

  // Rows with unsaved text stay in sight, whatever is searched and turned to.
  const typedAbove = typing.typed.filter(({ key }) => !shown.some(({ id }) => id === key));
  const addRow = () => setOpened(typing.openNew());
  const focusRow = (id?: string) =>
    focusNext(() =>
      table.current?.querySelector<HTMLElement>(id ? `[data-row="${CSS.escape(id)}"]` : "th button"),
    );

  const typedRow = (row: TypedRow) => (
    <TypedDropletRow
      key={row.key}
      row={row}
      isSending={typing.sending.includes(row.key)}
      autoFocus={row.key === opened}
      isUnchanged={isSameText(row.text, textOf(rows.data?.find(({ id }) => id === row.key)))}
      onType={(field, value) => typing.type(row.key, field, value)}
      onSave={() => {
        typing.save(row);
        focusRow(row.isNew ? undefined : row.key);
      }}
      onNext={
        row.isNew
          ? () => {
              typing.save(row);
              addRow();
            }
          : undefined
      }
      onClose={() => {
        typing.close(row.key);
        focusRow(row.isNew ? undefined : row.key);
      }}
    />
  );

  const addLabel = formatMessage({ id: "droplets.add", defaultMessage: "Add New Droplets" });
  return (
    <section className="droplets" aria-label={title}>
      <ActivityBar active={typing.sending.length > 0} />
      <SaveErrorSnackbar show={typing.hasFailed} onClose={typing.dismissFailure} />
      <header>
        <h2>{title}</h2>
        {rows.data && <span className="text-muted">{rows.data.length.toLocaleString()}</span>}
        <SearchInput filter={search} change={setSearch} />
        <IconButton size="small" color="primary" aria-label={addLabel} title={addLabel} onClick={addRow}>
          <FaIcon icon="fal fa-plus fa-fw" />
        </IconButton>
      </header>
      <WhenLoaded of={rows}>
        {() => (
          <>
            <table ref={table}>
              <DropletHead sort={sort} onSort={setSort} />
              <tbody>
                {typedAbove.map(typedRow)}
                {shown.map((row, index) => {
                  const typed = typing.typed.find(({ key }) => key === row.id);
                  if (typed) return typedRow(typed);
                  return (
                    <DropletRow
                      key={row.id}
                      row={row}
                      onEdit={() => {
                        setOpened(row.id);
                        typing.open(row);
                      }}
                      onDelete={() => {
                        typing.remove(row.id);
                        focusRow((shown[index + 1] ?? shown[index - 1])?.id);
                      }}
                    />
                  );
                })}
              </tbody>
            </table>
            {found.length === 0 && typing.typed.length === 0 && (
              <Empty title={<FormattedMessage id="dispatch.empty" defaultMessage="No entries" />} />
            )}
            {lastPage > 0 && (
              <PaginationBar index={shownPage} total={found.length} pageSize={pageSize} onClick={setPage} />
            )}
          </>
        )}
      </WhenLoaded>
    </section>
  );
}
