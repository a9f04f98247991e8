import { IconButton } from "@mui/material";
import { type KeyboardEvent, type RefObject, useDeferredValue, useMemo } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import Empty from "../../ui/components/Empty";
import FaIcon from "../../ui/components/FaIcon";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import SearchInput from "../../ui/components/SearchInput";
import type { AdminEntity } from "./AdminEntity";
import type { EntityPage } from "./EntityPage";
import { entityTree, type TreeNode } from "./entityTree";
import { listEntries, matchingEntries } from "./listEntries";
import ModelTreeView from "./ModelTreeView";
import type { PagePlace } from "./pagePlaces";
import RowList, { type RowListHandle } from "./RowList";

type Props = {
  page: EntityPage;
  /** Missing until they are known. */
  entities?: readonly AdminEntity[];
  hasFailed: boolean;
  onRetry: () => void;
  place: PagePlace;
  onMove: (change: PagePlace) => void;
  onSelect: (id: string, node?: TreeNode) => void;
  /** Missing where records can't be made here. */
  onCreate?: () => void;
  isCreating: boolean;
  rows: RefObject<RowListHandle | null>;
};

/** The left side of a page: all of its records, to search, to choose from, and to add to. */
export default function ModelList(props: Props) {
  const { page, entities, hasFailed, onRetry, place, onMove, onSelect, onCreate, isCreating, rows } = props;
  const { title, list = {} } = page;
  const { formatMessage } = useIntl();
  const entries = useMemo(() => entities && listEntries(entities, list), [entities, list]);
  const search = useDeferredValue(place.search);
  const matching = useMemo(() => entries && matchingEntries(entries, search), [entries, search]);
  const isTree = Boolean(list.tree) && !search;
  const tree = useMemo(
    () => (isTree && entities ? entityTree(entities, list) : []),
    [isTree, entities, list],
  );
  const scroll = { place: place.scroll, onLeave: (scroll: PagePlace["scroll"]) => onMove({ scroll }) };

  // From the search, the keyboard goes on to what was found.
  const goOn = (event: KeyboardEvent) => {
    const [first] = matching ?? [];
    if (!(event.target instanceof HTMLInputElement) || !first) return;
    if (event.key === "Enter") onSelect(first.id);
    else if (event.key === "ArrowDown") rows.current?.focus();
    else return;
    event.preventDefault();
  };

  return (
    <section className="model-list" aria-label={title} onKeyDown={goOn}>
      <header>
        <h1>{title}</h1>
        {entries && <span className="count">{entries.length.toLocaleString()}</span>}
        {onCreate && (
          <IconButton
            color="secondary"
            className="create-button"
            aria-label={formatMessage({ id: "console.create", defaultMessage: "Add an entry" })}
            title={formatMessage({ id: "console.create", defaultMessage: "Add an entry" })}
            disabled={isCreating}
            onClick={onCreate}
          >
            <FaIcon icon="far fa-plus" />
          </IconButton>
        )}
      </header>
      <SearchInput
        className="model-search"
        filter={place.search}
        change={(text) => onMove({ search: text })}
        placeholder={formatMessage({ id: "search-field.search", defaultMessage: "Search" })}
      />
      {hasFailed && <LoadFailed onRetry={onRetry} />}
      {!matching && !hasFailed && <ListSkeleton shape="line" rows={12} />}
      {matching && matching.length === 0 && (
        <Empty
          title={
            search ? (
              <FormattedMessage id="console.none-found" defaultMessage="Nothing matches your search." />
            ) : (
              <FormattedMessage id="console.none-yet" defaultMessage="There is nothing here yet." />
            )
          }
        />
      )}
      {isTree && matching && (
        <ModelTreeView
          ref={rows}
          nodes={tree}
          label={title}
          maxDepth={list.tree?.depth}
          selected={place.selected}
          open={place.open}
          onOpen={(open) => onMove({ open })}
          onClick={(id, _path, node) => onSelect(id, node)}
        />
      )}
      {!isTree && matching && (
        <RowList
          ref={rows}
          rows={matching}
          selected={place.selected}
          label={title}
          {...scroll}
          renderRow={({ id, text, entity }, tabIndex) => (
            <button
              type="button"
              className="row-button"
              tabIndex={tabIndex}
              aria-current={id === place.selected || undefined}
              onClick={() => onSelect(id)}
            >
              <span className={`row-text is-${list.status ?? entity.status ?? "retired"}`}>
                {list.displayFn?.(entity) ?? text}
              </span>
              {list.adornment?.(entity)}
            </button>
          )}
        />
      )}
    </section>
  );
}
