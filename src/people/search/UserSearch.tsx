import { Button, Checkbox, FormControlLabel } from "@mui/material";
import { type ReactNode, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { useChangesListed } from "../../core/server/useChangesListed";
import { useAppContext } from "../../core/server/useSession";
import UserAvatar from "../../ui/avatars/UserAvatar";
import { useBackKey } from "../../ui/dialogs/backKey";
import { firstText } from "../../ui/focus/firstText";
import { hasSoftKeyboard } from "../../ui/focus/hasSoftKeyboard";
import { useFirstField } from "../../ui/focus/useFirstField";
import { writeOn } from "../../ui/focus/writeOn";
import ConfirmDialog from "../../ui/forms/structured/ConfirmDialog";
import { isWriting } from "../../ui/keyboard/isWriting";
import { classNames } from "../../ui/layout/classNames";
import { foundSoFar } from "../../ui/lists/FoundCount";
import SearchInput from "../../ui/lists/SearchInput";
import Empty from "../../ui/loading/Empty";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import type { UserRecord } from "../users/UserRecord";
import { UserService } from "../users/UserService";
import FilterMenu from "./FilterMenu";
import { filters, type StartList } from "./searchFilters";
import { UserSearchField } from "./UserSearchField";
import { useFilterTitle } from "./useFilterTitle";
import { usePickedUsers } from "./usePickedUsers";
import { useUserSearch } from "./useUserSearch";
import "./search.css";

export type UserSearchProps = {
  /** "single" picks one user, "profile" only browses; otherwise several can be checked. */
  variant?: "single" | "profile" | (string & {});
  start?: StartList;
  /** Query text of the users who count as chosen already. */
  resolution?: string;
  /** A new value says that the changes were saved. */
  hash?: unknown;
  /** Shown checked besides the resolved ones. */
  ids?: readonly string[];
  /** Those among them who stay checked. */
  fixedIds?: readonly string[];
  /** Leaves out the signed-in person. */
  filterSelf?: boolean;
  /** Somebody has just asked for it, and types at once. */
  autoFocus?: boolean;
  onAdd?: (user: UserRecord) => void;
  onRemove?: (user: UserRecord) => void;
  /**
   * Answers true where everything was saved, which the server may list some seconds later, and false where something
   * wasn't: what the server lacks stays marked.
   */
  onSave?: (additions: string[], removals: string[]) => unknown;
  onClose?: () => void;
  onBack?: () => void;
  onEdit?: () => void;
  className?: string;
  /** Shown while there are no results. */
  children?: ReactNode;
};

/** Finds users of the org, and lets the embedding screen have them picked. */
export default function UserSearch(props: UserSearchProps) {
  const { variant, start, ids, filterSelf, onSave, onClose, onBack, onEdit, className, children } = props;
  const { userId } = useAppContext();
  const { formatMessage } = useIntl();
  const search = useUserSearch(start, props.hash);
  // Somebody may look for whom they have just added. Those who pick people would find their marks locked for a moment.
  useChangesListed(variant === "profile" ? ["users"] : [], {
    loading: search.isReading,
    retry: search.retry,
  });
  const picked = usePickedUsers(props.resolution, props.hash);
  const filterTitle = useFilterTitle()(search.filter);
  const box = useRef<HTMLDivElement>(null);

  const isChanged = picked.additions.length + picked.removals.length > 0;
  /** Where somebody wants to go whose marks are not saved. */
  const [next, setNext] = useState<() => void>();
  const leaveBy = (go: () => void) => (isChanged ? setNext(() => go) : go());
  useBackKey(Boolean(onBack), box, onBack && (() => leaveBy(onBack)));

  const focusField = () => hasSoftKeyboard() || firstText(box.current)?.focus();
  useFirstField(box, Boolean(props.autoFocus));

  const isBusy = search.isReading || picked.isSaving;
  const failed = [search, picked].find(({ error }) => error);
  const users = (search.page?.ls ?? []).filter(({ id }) => !(filterSelf && id === userId));
  const pageInfo = search.page?.pageInfo;
  const isAnswered = search.page && !isBusy && !search.error;
  const isTooShort = search.isTooShort && !children && (!search.page || users.length > 0);
  const countFound = () => {
    if (isTooShort) return "too short";
    // Whoever turns the pages has heard how many there are.
    if (!isAnswered || search.isTooShort || pageInfo?.hasPriorPage) return undefined;
    return foundSoFar(users.length, pageInfo?.hasNextPage);
  };

  const check = (user: UserRecord, isPicked: boolean) => {
    picked.pick(user.id, isPicked);
    if (isPicked) props.onAdd?.(user);
    else props.onRemove?.(user);
    // Korean, Chinese and Japanese are composed only where a text field has the focus before the first key.
    writeOn();
  };
  const save = () => {
    picked.follow(onSave?.(picked.additions, picked.removals));
    // The button can't keep the focus, and the next name may follow.
    if (props.autoFocus) focusField();
  };

  return (
    <div ref={box} className={classNames("user-search", className)}>
      <div className="user-search-buttons">
        {onBack && (
          <Button
            disabled={isBusy}
            onClick={() => leaveBy(onBack)}
            startIcon={<i aria-hidden className="far fa-chevron-left" />}
          >
            <FormattedMessage id="button.back" defaultMessage="Back" />
          </Button>
        )}
        {onClose && (
          <Button onClick={onClose}>
            <FormattedMessage id="button.close" defaultMessage="Close" />
          </Button>
        )}
        {onSave && (
          <Button variant="contained" disabled={isBusy || !isChanged} onClick={save}>
            <FormattedMessage id="button.save" defaultMessage="Save" />
          </Button>
        )}
        <FilterMenu filter={search.filter} start={start} disabled={isBusy} onChoose={search.choose} />
        {onEdit && (
          <Button disabled={isBusy} onClick={() => leaveBy(onEdit)}>
            <FormattedMessage id="button.edit" defaultMessage="Edit" />
          </Button>
        )}
        {start?.actionLabel && (
          <Button
            disabled={isBusy || search.filter.id !== UserSearchField.Start}
            onClick={() => {
              search.choose(filters.name);
              // The button can't keep the focus.
              focusField();
            }}
          >
            <FormattedMessage id={start.actionLabel} />
          </Button>
        )}
      </div>
      <SearchInput
        filter={search.text}
        change={search.type}
        placeholder={formatMessage(
          { id: "search.placeholder", defaultMessage: "Search by {fitler}" },
          { fitler: filterTitle },
        )}
        found={countFound()}
      />
      <LoadingSpinner sending={isBusy} />
      {failed && <LoadFailed error={failed.error} onRetry={failed.retry} />}
      {isTooShort && (
        <p className={classNames("text-muted", users.length > 0 && "user-search-hint text-truncate")}>
          <FormattedMessage id="search.type-more" defaultMessage="Type a little more to start the search." />
        </p>
      )}
      <ul
        className="user-search-results"
        aria-busy={isBusy}
        onKeyDown={(event) => {
          // Behind a tick people type the next name. (React also tells of the keys in a profile opened from here.)
          if (isWriting(event) && event.currentTarget.contains(event.target as Node)) focusField();
        }}
      >
        {users.map((user) => (
          <UserSearchRow
            key={user.id}
            user={user}
            variant={variant}
            isChecked={ids?.includes(user.id) || picked.isPicked(user.id)}
            disabled={isBusy || picked.isUnknown || props.fixedIds?.includes(user.id) === true}
            onCheck={(isPicked) => check(user, isPicked)}
            onPick={() => props.onAdd?.(user)}
          />
        ))}
      </ul>
      {users.length === 0 &&
        (children ??
          (isAnswered && (
            <Empty
              icon="users"
              title={<FormattedMessage id="search.none-found" defaultMessage="None found" />}
            />
          )))}
      {(pageInfo?.hasPriorPage || pageInfo?.hasNextPage) && (
        <div className="user-search-paging">
          <Button disabled={isBusy || !pageInfo.hasPriorPage} onClick={search.previous}>
            <FormattedMessage id="button.prev" defaultMessage="Prev" />
          </Button>
          <Button disabled={isBusy || !pageInfo.hasNextPage} onClick={search.next}>
            <FormattedMessage id="button.next" defaultMessage="Next" />
          </Button>
        </div>
      )}
      <ConfirmDialog
        open={Boolean(next)}
        action={<FormattedMessage id="dispatch.discard" defaultMessage="Discard changes" />}
        onCancel={() => setNext(undefined)}
        onConfirm={() => next?.()}
      >
        <FormattedMessage id="console.unsaved" defaultMessage="Not saved yet" />
      </ConfirmDialog>
    </div>
  );
}

type RowProps = {
  user: UserRecord;
  variant?: string;
  isChecked: boolean;
  disabled: boolean;
  onCheck: (isPicked: boolean) => void;
  onPick: () => void;
};

function UserSearchRow({ user, variant, isChecked, disabled, onCheck, onPick }: RowProps) {
  const [isProfileOpen, setProfileOpen] = useState(false);
  const name = (
    <span dir="auto" className="text-truncate">
      {UserService.displayName(user)}
    </span>
  );
  return (
    <li className="user-search-row">
      <UserAvatar
        id={user.id}
        size={32}
        profilePopup
        showPopup={isProfileOpen}
        clearPopup={() => setProfileOpen(false)}
      />
      {(variant === "single" || variant === "profile") && (
        <button
          type="button"
          className="user-search-name"
          onClick={variant === "single" ? onPick : () => setProfileOpen(true)}
        >
          {name}
        </button>
      )}
      {variant !== "single" && variant !== "profile" && (
        <FormControlLabel
          className="user-search-name"
          labelPlacement="start"
          label={name}
          disableTypography
          control={
            <Checkbox
              checked={isChecked}
              disabled={disabled}
              onChange={(_event, isPicked) => onCheck(isPicked)}
            />
          }
        />
      )}
    </li>
  );
}
