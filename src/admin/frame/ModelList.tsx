/*
 * Draws a heading with a count, a search field and the records below, as a tree or as a flat list.
 * The search text lives in `place`, which the caller holds: typing calls `onMove`, and the entries
 * are filtered by what comes back in the props. While there is a search, a tree gives way to the
 * flat list of matches. Keys pressed in the search field open the first match or, through the
 * `rows` handle, move the focus into whichever list is drawn.
 */
import { IconButton, Menu, MenuItem } from "@mui/material";
import { type KeyboardEvent, type RefObject, useMemo, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";
import { isComposing } from "../../ui/keyboard/isComposing";
import SearchInput from "../../ui/lists/SearchInput";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { EntityPage } from "./EntityPage";
import { entityTree } from "./entityTree";
import { type ListEntry, matchingEntries } from "./listEntries";
import ModelTreeView from "./ModelTreeView";
import { usePageName } from "./pageName";
import type { PagePlace } from "./pagePlaces";
import RowList, { type RowListHandle } from "./RowList";
import type { EntityList } from "./useEntityList";

type Props = {
  page: EntityPage;
  list: EntityList;
  /** What `list` holds, as the page shows it. */
  entries: readonly ListEntry[];
  place: PagePlace;
  onMove: (change: PagePlace) => void;
  onSelect: (id: string) => void;
  /** Missing where records can't be made here. */
  onCreate?: (parent?: string) => void;
  isCreating: boolean;
  /**
   * Filled by the tree or the flat list, whichever is drawn, so one handle serves for both. It is
   * null while neither is there, as during loading.
   */
  rows: RefObject<RowListHandle | null>;
};

/** The left side of a page: all of its records, to search, to choose from, and to add to. */
export default function ModelList(props: Props) {
  const { page, list, entries, place, onMove, onSelect, onCreate, isCreating, rows } = props;
  const { list: options = {} } = page;
  const menuName = usePageName();
  const { formatMessage, locale } = useIntl();
  // Other languages have a text for the menu's entry alone.
  const title = (locale.startsWith("en") && page.title) || menuName;
  const entities = list.data ?? noEntities;
  // At once: Enter opens the first that is found.
  const { search } = place;
  // A search turns this off, so that matches from any depth stand in one list and no closed parent
  // can hide them.
  const isTree = Boolean(options.tree) && !search;
  const matching = useMemo(() => matchingEntries(entries, search), [entries, search]);
  const tree = useMemo(() => (isTree ? entityTree(entities, options) : []), [isTree, entities, options]);
  // Looked up among all entries and not among the matches: a record can still be chosen as the
  // parent of a new one while the search hides it.
  const selected = entries.find(({ id }) => id === place.selected);
  // Where this doesn't hold, the create button gets no `selected` and creates at once, without a
  // menu.
  const canNest = options.tree && !options.tree.by;

  // From the search, the keyboard goes on to what was found.
  const handleKey = (event: KeyboardEvent) => {
    const [first] = matching;
    // The handler hears keys from the whole section, so those pressed on rows or buttons arrive
    // here too and are left to them. Enter during a composition accepts the composed text and must
    // not open a record.
    if (!(event.target instanceof HTMLInputElement) || !first || isComposing(event)) return;
    if (event.key === "Enter") {
      onSelect(first.id);
      // With the whole text marked, whatever is typed next replaces the last search.
      event.target.select();
    } else if (event.key === "ArrowDown") rows.current?.focus();
    else return;
    // Only Enter and ArrowDown get this far. Other keys returned above and keep their usual
    // effect, such as writing or moving the caret.
    event.preventDefault();
  };

  // The tree reads `open` only when it is mounted. A search puts the flat list in its place, so
  // the tree mounts anew afterwards and finds its open branches again only if `onMove` has kept
  // them.
  const asTree = () => (
    <ModelTreeView
      ref={rows}
      nodes={tree}
      label={title}
      maxDepth={options.tree?.depth}
      selected={place.selected}
      open={place.open}
      onOpen={(open) => onMove({ open })}
      onClick={onSelect}
    />
  );

  // The status of a row comes from the page's options first, then from the entity, and is
  // "retired" where neither has one. The scroll position goes out through `onMove` and comes back
  // as `place.scroll`.
  const asList = () => (
    <RowList
      ref={rows}
      rows={matching}
      selected={place.selected}
      label={title}
      place={place.scroll}
      onLeave={(scroll) => onMove({ scroll })}
      renderRow={({ id, name, entity }, tabIndex) => (
        <button
          type="button"
          className="row-button"
          tabIndex={tabIndex}
          aria-current={id === place.selected || undefined}
          onClick={() => onSelect(id)}
        >
          <span dir="auto" className={`row-text is-${options.status ?? entity.status ?? "retired"}`}>
            {name}
          </span>
          {options.adornment?.(entity)}
        </button>
      )}
    />
  );

  // The heading counts all entries, while the search field is told the number of matches. With 40
  // records of which 3 match, the heading shows 40 and the field gets 3. Neither gets a number
  // before the data is there.
  return (
    <section className="model-list" aria-label={title} onKeyDown={handleKey}>
      <header>
        <h1>{title}</h1>
        {list.data && <span className="count">{entries.length.toLocaleString()}</span>}
        {onCreate && (
          <CreateButton
            onCreate={onCreate}
            isCreating={isCreating}
            selected={canNest ? selected : undefined}
          />
        )}
      </header>
      <SearchInput
        className="model-search"
        filter={place.search}
        change={(text) => onMove({ search: text })}
        found={list.data && matching.length}
        placeholder={formatMessage({ id: "search-field.search", defaultMessage: "Search" })}
      />
      <WhenLoaded of={list} skeleton={<ListSkeleton shape="line" rows={12} />}>
        {() => {
          // Decided before the kind of list, so that a search without a match and a list without
          // records each get their own text.
          if (matching.length === 0) return <NoEntries isSearch={Boolean(search)} />;
          return isTree ? asTree() : asList();
        }}
      </WhenLoaded>
    </section>
  );
}

type CreateButtonProps = Required<Pick<Props, "onCreate" | "isCreating">> & {
  /** What the new record can be placed below. */
  selected?: ListEntry;
};

/**
 * With `selected`, a press opens a menu that asks for the place; without it, the record is made at
 * the top level straight away.
 */
function CreateButton({ onCreate, isCreating, selected }: CreateButtonProps) {
  const { formatMessage } = useIntl();
  // The pressed button, which the menu is placed at. The menu is open exactly as long as this is
  // set.
  const [anchor, setAnchor] = useState<HTMLElement>();
  const label = formatMessage({ id: "console.create", defaultMessage: "Add an entry" });
  // Closes the menu first, then hands on the parent's id; no id stands for the top level.
  const createAt = (parent?: string) => {
    setAnchor(undefined);
    onCreate(parent);
  };
  // The press calls `onCreate` without arguments. Handed directly to `onClick`, it would take the
  // mouse event for the parent.
  return (
    <>
      <IconButton
        data-one-press
        color="secondary"
        className="create-button"
        aria-label={label}
        aria-haspopup={selected && "menu"}
        title={label}
        loading={isCreating}
        onClick={({ currentTarget }) => (selected ? setAnchor(currentTarget) : onCreate())}
      >
        <FaIcon icon="far fa-plus" />
      </IconButton>
      <Menu open={Boolean(anchor)} anchorEl={anchor} onClose={() => setAnchor(undefined)}>
        <MenuItem onClick={() => createAt(selected?.id)}>
          <FormattedMessage
            id="console.create-below"
            defaultMessage="Below “{name}”"
            values={{ name: selected?.name }}
          />
        </MenuItem>
        <MenuItem onClick={() => createAt()}>
          <FormattedMessage id="console.create-top" defaultMessage="At the top level" />
        </MenuItem>
      </Menu>
    </>
  );
}

/**
 * Kept outside the component so that it is the same array on each render. A fresh one would make
 * the memo of the tree run again every time until the data is there.
 */
const noEntities: NonNullable<EntityList["data"]> = [];

const NoEntries = ({ isSearch }: { isSearch: boolean }) => (
  <Empty
    title={
      isSearch ? (
        <FormattedMessage id="console.none-found" defaultMessage="Nothing matches your search." />
      ) : (
        <FormattedMessage id="console.none-yet" defaultMessage="There is nothing here yet." />
      )
    }
  />
);
