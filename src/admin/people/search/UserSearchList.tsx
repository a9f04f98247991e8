import { type KeyboardEvent, useRef } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { capitalized } from "../../../core/support/texts/texts";
import type { UserRecord } from "../../../people/users/UserRecord";
import { isComposing } from "../../../ui/keyboard/isComposing";
import { foundSoFar } from "../../../ui/lists/FoundCount";
import SearchInput from "../../../ui/lists/SearchInput";
import Empty from "../../../ui/loading/Empty";
import ListSkeleton from "../../../ui/loading/ListSkeleton";
import LoadingSpinner from "../../../ui/loading/LoadingSpinner";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import ActionsDropdown from "../../../ui/menus/ActionsDropdown";
import RowList, { type RowListHandle } from "../../frame/RowList";
import { type UserQuestion, userFields, userStatuses } from "./userListQuery";
import { everybody, firstRows, useUserSearch } from "./useUserSearch";
import "./search.css";

type UserSearchListProps = {
  /** Stands above the list, with the number of people in it. */
  title?: string;
  /** Id of the person who is marked. */
  selected?: string;
  onSelect: (user: UserRecord) => void;
  /** Without it the list is empty until somebody types or filters. */
  autoLoad?: boolean;
  /** What it starts with; everybody when not given. */
  start?: UserQuestion;
  /** Hears what is asked, for a list that goes on where it was. */
  onAsk?: (question: UserQuestion) => void;
};

/** The people of the org, to search and to choose from. The server searches, so there may be any number of them. */
export default function UserSearchList(props: UserSearchListProps) {
  const { title, selected, onSelect, autoLoad = true, start = everybody, onAsk } = props;
  const { found, count, question, ask, type, showMore } = useUserSearch(autoLoad ? start : undefined, onAsk);
  const { formatMessage } = useIntl();
  const rows = useRef<RowListHandle>(null);
  const label = formatMessage({ id: "admin.menu.users", defaultMessage: "Users" });

  // From the search, the keyboard goes on to what was found.
  const handleKey = (event: KeyboardEvent) => {
    const isInSearch = event.target instanceof HTMLInputElement && !isComposing(event);
    if (!isInSearch || event.key !== "ArrowDown" || !found.data?.users.length) return;
    event.preventDefault();
    rows.current?.focus();
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: hears the keys of its search field
    <div className="user-list" onKeyDown={handleKey}>
      {title && (
        <header>
          <h1>{title}</h1>
          <span className="count">{count?.toLocaleString()}</span>
        </header>
      )}
      <div className="user-list-filters">
        <ActionsDropdown
          title={capitalized(question.field)}
          aria-label={formatMessage(texts.field, { field: capitalized(question.field) })}
          actions={userFields.map((field) => ({ title: capitalized(field), fn: () => ask({ field }) }))}
        />
        <ActionsDropdown
          title={capitalized(question.status)}
          aria-label={formatMessage(texts.status, { status: capitalized(question.status) })}
          actions={userStatuses.map((status) => ({ title: capitalized(status), fn: () => ask({ status }) }))}
        />
      </div>
      <SearchInput
        className="model-search"
        filter={question.text}
        change={type}
        found={found.isComplete ? (count ?? foundSoFar(firstRows, true)) : undefined}
        placeholder={formatMessage({ id: "search-field.search", defaultMessage: "Search" })}
      />
      <LoadingSpinner sending={found.loading} />
      <WhenLoaded of={found} skeleton={<ListSkeleton shape="line" rows={10} />}>
        {(data) =>
          data &&
          (data.users.length === 0 ? (
            found.isComplete && (
              <Empty
                icon="users"
                title={<FormattedMessage id="search.none-found" defaultMessage="None found" />}
              />
            )
          ) : (
            <RowList
              ref={rows}
              rows={data.users}
              selected={selected}
              label={label}
              onEndReached={showMore}
              renderRow={(user, tabIndex) => (
                <button
                  type="button"
                  className="row-button"
                  tabIndex={tabIndex}
                  aria-current={user.id === selected || undefined}
                  onClick={() => onSelect(user)}
                >
                  <span dir="auto" className={`row-text is-${user.status}`}>
                    {user.name || "----"}
                  </span>
                </button>
              )}
            />
          ))
        }
      </WhenLoaded>
    </div>
  );
}

const texts = {
  field: { id: "admin.search-in", defaultMessage: "Search in: {field}" },
  status: { id: "admin.search-status", defaultMessage: "Status: {status}" },
};
