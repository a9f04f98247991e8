import { Box } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import { readUsers } from "../../people/users/readUsers";
import UserListRow from "../../people/users/UserListRow";
import type { UserRecord } from "../../people/users/UserRecord";
import { UserProfileDialog } from "../../ui/embedded";
import FoundCount, { foundSoFar } from "../../ui/lists/FoundCount";
import LoadFailed from "../../ui/loading/LoadFailed";
import NoneFound from "./NoneFound";
import SearchSectionHeader from "./SearchSectionHeader";
import { userSearchQuery } from "./userSearchQuery";

const mostFound = 100;

export default function UserSearchResults({ filter }: { filter: string }) {
  const [selected, setSelected] = useState<UserRecord>();
  const query = userSearchQuery(filter);
  const { data, error, retry, isComplete } = useLatest(() => readUsers(query, mostFound), [query], {
    keep: true,
  });
  const users = data?.entries;
  const count = users?.length ?? 0;
  const title = <FormattedMessage id="search.users" defaultMessage="Users" />;

  return (
    <section>
      {/* It covers the list, which keeps its place. */}
      <UserProfileDialog open={Boolean(selected)} id={selected?.id} close={() => setSelected(undefined)} />
      <FoundCount
        text={filter}
        found={isComplete ? foundSoFar(count, count >= mostFound) : undefined}
        of={title}
      />
      <SearchSectionHeader>{title}</SearchSectionHeader>
      <Box component="ul" sx={{ listStyle: "none", m: 0, px: 2, py: 0 }}>
        {users?.map((user) => (
          <li key={user.id}>
            <UserListRow user={user} onClick={() => setSelected(user)} />
          </li>
        ))}
      </Box>
      {error ? (
        <LoadFailed error={error} onRetry={retry} />
      ) : (
        (isComplete || users) && !users?.length && <NoneFound />
      )}
    </section>
  );
}
