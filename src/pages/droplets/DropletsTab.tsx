import { IconButton } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { useChangingList } from "../../core/entities/useChangingList";
import FaIcon from "../../ui/icons/FaIcon";
import PaginationBar from "../../ui/lists/PaginationBar";
import SearchInput from "../../ui/lists/SearchInput";
import ActivityBar from "../../ui/loading/ActivityBar";
import Empty from "../../ui/loading/Empty";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import SaveErrorSnackbar from "../../ui/notices/SaveErrorSnackbar";
import DropletHead from "./DropletHead";
import DropletRow from "./DropletRow";
import { DropletService } from "./DropletService";
import { isSameText, textOf } from "./dropletRows";
import TypedDropletRow from "./TypedDropletRow";
import { useFocusAfterClose } from "./useFocusAfterClose";
import { pageSize, useRowPage } from "./useRowPage";
import { type TypedRow, useTypedRows } from "./useTypedRows";
import "./droplets.css";

type DropletsTabProps = { view: { id: string; name?: string | null } };

/** The rows of a droplet, to read, search and write. */
export default function DropletsTab({ view }: DropletsTabProps) {
  // Another droplet is another table.
  return <DropletTable key={view.id} view={view} />;
}

function DropletTable({ view: { id: dropletId, name } }: DropletsTabProps) {
  const { formatMessage } = useIntl();
  const title = formatMessage({ id: "admin.menu.droplets", defaultMessage: "Droplets" });
  const service = DropletService.Instance;
  const rows = useChangingList(service, () => service.listDroplet(dropletId), [dropletId]);
  const { search, setSearch, sort, setSort, shown, total, page, setPage } = useRowPage(rows.data);
  const typing = useTypedRows(dropletId, name || title, rows);
  const [opened, setOpened] = useState<string>();
  const table = useRef<HTMLElement>(null);
  const focusAfterClose = useFocusAfterClose(table);
  const addRow = () => setOpened(typing.openNew());

  const typedRow = (row: TypedRow) => {
    const stored = rows.data?.find(({ id }) => id === row.key);
    const isUnchanged = isSameText(row.text, textOf(stored));
    const close = () => {
      typing.close(row.key);
      focusAfterClose(row.key);
    };
    const save = () => {
      if (isUnchanged) return close();
      typing.save(row);
      focusAfterClose(row.key);
    };
    const saveAndAdd = () => {
      if (isUnchanged) return;
      typing.save(row);
      addRow();
    };
    return (
      <TypedDropletRow
        key={row.key}
        row={row}
        isSending={typing.sending.includes(row.key)}
        isUnchanged={isUnchanged}
        autoFocus={row.key === opened}
        onType={(field, value) => typing.type(row, field, value)}
        onSave={save}
        onNext={row.isNew ? saveAndAdd : undefined}
        onClose={close}
      />
    );
  };

  const addLabel = formatMessage({ id: "droplets.add", defaultMessage: "Add New Droplets" });
  return (
    <section ref={table} className="droplets" aria-label={title}>
      <ActivityBar active={typing.sending.length > 0} />
      <SaveErrorSnackbar failure={typing.failure} onClose={typing.dismissFailure} />
      <header>
        <h2>{title}</h2>
        {rows.data && <span className="text-muted">{rows.data.length.toLocaleString()}</span>}
        <SearchInput filter={search} change={setSearch} found={rows.data && total} />
        {rows.data && (
          <IconButton
            size="small"
            color="primary"
            aria-label={addLabel}
            title={addLabel}
            data-add
            onClick={addRow}
          >
            <FaIcon icon="fal fa-plus fa-fw" />
          </IconButton>
        )}
      </header>
      <WhenLoaded of={rows}>
        {() => (
          <>
            <table>
              <DropletHead sort={sort} onSort={setSort} />
              <tbody>
                {/* Unsaved text stays in sight, whatever is searched and turned to. */}
                {typing.typed.filter(({ key }) => !shown.some(({ id }) => id === key)).map(typedRow)}
                {shown.map((row, index) => {
                  const typed = typing.typed.find(({ key }) => key === row.id);
                  if (typed) return typedRow(typed);
                  return (
                    <DropletRow
                      key={row.id}
                      row={row}
                      onEdit={() => {
                        typing.open(row);
                        setOpened(row.id);
                      }}
                      onDelete={() => {
                        typing.remove(row.id);
                        focusAfterClose((shown[index + 1] ?? shown[index - 1])?.id);
                      }}
                    />
                  );
                })}
              </tbody>
            </table>
            {total + typing.typed.length === 0 && (
              <Empty title={<FormattedMessage id="dispatch.empty" defaultMessage="No entries" />} />
            )}
            {total > pageSize && (
              <PaginationBar index={page} total={total} pageSize={pageSize} onClick={setPage} />
            )}
          </>
        )}
      </WhenLoaded>
    </section>
  );
}
