import { Alert, Button, MenuItem, TextField } from "@mui/material";
import { useDeferredValue, useEffect, useMemo, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { searchFor } from "../../core/support/texts/texts";
import { UserProfileDialog } from "../../ui/embedded";
import LongList from "../../ui/lists/LongList";
import SearchInput from "../../ui/lists/SearchInput";
import Empty from "../../ui/loading/Empty";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import UserListRow from "../users/UserListRow";
import type { UserRecord } from "../users/UserRecord";
import { usePeople } from "../users/usePeople";
import { useRosterPlace } from "./useRosterPlace";
import "./roster.css";

export type NamedQuery = { title: string; query: string };

type RosterListProps = {
  /** One query text, or several to choose from. */
  query?: string | NamedQuery[];
  /** A new value reads everybody again. With one, nobody is taken from what was read before the list was opened. */
  hash?: string | number;
  /** Who was added last: with a new `hash`, everybody is read until the server lists them, too. */
  added?: string;
  /** The field that the text filter searches; people's names when not given. */
  filter?: keyof UserRecord;
  /** Rejects when the person stays. */
  remove?: (id: string) => unknown;
  /** Reads as an admin, and counts. */
  admin?: boolean;
  height?: string | number;
  /** What stands above and below the roster, when it has no height of its own. */
  margin?: number;
};

const nobody: readonly UserRecord[] = [];

/** People to look through: by named query, by text, and from there to their profiles. */
export default function RosterList(props: RosterListProps) {
  const { query = "", hash, added, filter: field, remove, admin, height, margin = 0 } = props;
  const set = hash === undefined ? JSON.stringify(query) : String(hash);
  const { search, change, list } = useRosterPlace({ set, index: 0 });
  const [selected, setSelected] = useState<UserRecord>();
  const { formatMessage } = useIntl();

  const index = search.set === set ? search.index : 0;
  const queryText = typeof query === "string" ? query : (query[index]?.query ?? "");
  const people = usePeople({ query: queryText, admin });
  const { data: users = nobody, isComplete, error, retry, reload } = people;
  const removeRow = useStableCallback((id: string) => people.remove(id, () => remove?.(id)));
  // The rows of one named query stay until those of the next arrive.
  const [shown, setShown] = useState({ set, users });
  const isAnswered = users.length > 0 || isComplete || shown.set !== set;
  if (isAnswered && shown.users !== users) setShown({ set, users });
  const sought = useDeferredValue(search.text);
  const visible = useMemo(() => matching(shown.users, field, sought), [shown.users, field, sought]);
  const isMissingSome = !isComplete && Boolean(error);

  const isAwaiting = added !== undefined && !users.some(({ id }) => id === added);
  const lookAgain = useLookAgain({ loading: people.loading || !isAwaiting, retry: reload });
  const taken = useRef(hash);
  const isOld = useRef(hash !== undefined && isComplete);
  useEffect(() => {
    if (taken.current !== hash) lookAgain();
    else if (isOld.current) reload();
    isOld.current = false;
    taken.current = hash;
  }, [hash, reload, lookAgain]);

  return (
    <div className="roster" style={{ height: height ?? LayoutMetrics.calcHeight(margin) }}>
      <div className="roster-filters">
        {typeof query !== "string" && (
          <TextField
            select
            size="small"
            label={formatMessage({ id: "roster.group", defaultMessage: "Group" })}
            value={index}
            onChange={(event) => change({ ...search, set, index: Number(event.target.value) })}
          >
            {query.map(({ title }, position) => (
              <MenuItem key={title} value={position}>
                {title}
              </MenuItem>
            ))}
          </TextField>
        )}
        <SearchInput
          filter={search.text}
          change={(text) => change({ ...search, text })}
          found={isComplete ? visible.length : undefined}
        />
      </div>
      {admin && isComplete && (
        <p className="roster-count">
          <FormattedMessage
            id="roster.count"
            defaultMessage="Count {count}"
            values={{ count: visible.length }}
          />
        </p>
      )}
      {isMissingSome &&
        (users.length === 0 ? (
          <LoadFailed error={error} onRetry={retry} />
        ) : (
          <MissingPeople onRetry={retry} />
        ))}
      {visible.length === 0 && !isComplete && !error && <LoadingSpinner sending circle />}
      {visible.length === 0 && isComplete && (
        <Empty icon="users" title={<FormattedMessage id="search.none-found" defaultMessage="None found" />} />
      )}
      {visible.length > 0 && (
        <div className="roster-list">
          <LongList
            {...list}
            items={visible}
            renderItem={(user) => (
              <UserListRow user={user} onClick={setSelected} onRemove={remove && removeRow} />
            )}
          />
        </div>
      )}
      <UserProfileDialog open={Boolean(selected)} id={selected?.id} close={() => setSelected(undefined)} />
    </div>
  );
}

function MissingPeople({ onRetry }: { onRetry: () => void }) {
  return (
    <Alert
      severity="warning"
      sx={{ flex: "none", alignItems: "center", mb: 1 }}
      action={
        <Button color="inherit" size="small" onClick={onRetry}>
          <FormattedMessage id="button.try-again" defaultMessage="Try again" />
        </Button>
      }
    >
      <FormattedMessage id="roster.incomplete" defaultMessage="Not everybody is here yet." />
    </Alert>
  );
}

function matching(
  users: readonly UserRecord[],
  field?: keyof UserRecord,
  text?: string,
): readonly UserRecord[] {
  if (!text) return users;
  const isFound = searchFor(text);
  return users.filter((user) => isFound(String(field ? (user[field] ?? "") : namesOf(user))));
}

/** People choose how they are called, and the org's rows often show their full names instead. */
const namesOf = ({ name, first, last }: UserRecord) => `${name ?? ""}\n${first ?? ""} ${last ?? ""}`;
