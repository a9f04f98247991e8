import { Box } from "@mui/material";
import { lazy, Suspense, useState } from "react";
import { FormattedMessage } from "react-intl";
import UserListRow from "../../people/users/UserListRow";
import UserQueryLoader from "../../people/users/UserQueryLoader";
import type { UserRecord } from "../../people/users/UserRecord";
import LoadFailed from "../../ui/components/LoadFailed";
import ModalHost from "../../ui/components/ModalHost";
import { retriable } from "../../ui/components/retriable";
import NoneFound from "./NoneFound";
import SearchSectionHeader from "./SearchSectionHeader";
import { userSearchQuery } from "./userSearchQuery";

const UserProfileDialog = lazy(retriable(() => import("../../people/profile/UserProfileDialog")));

export default function UserSearchResults({ filter }: { filter: string }) {
  const [users, setUsers] = useState<UserRecord[]>();
  const [selected, setSelected] = useState<UserRecord>();
  const [failure, setFailure] = useState<unknown>();
  const [attempt, setAttempt] = useState(1);
  const query = userSearchQuery(filter);

  if (selected) {
    return (
      <Suspense>
        <ModalHost
          dialog={UserProfileDialog}
          opts={{ id: selected.id }}
          open
          close={() => setSelected(undefined)}
        />
      </Suspense>
    );
  }
  return (
    <section>
      <UserQueryLoader
        ready
        query={query}
        digest={`${query}${attempt}`}
        result={(found) => {
          setUsers(found?.entries ?? []);
          setFailure(undefined);
        }}
        error={(reason) => setFailure(reason ?? true)}
      />
      <SearchSectionHeader>
        <FormattedMessage id="search.users" defaultMessage="Users" />
      </SearchSectionHeader>
      <Box sx={{ px: 2 }}>
        {users?.map((user) => (
          <UserListRow key={user.id} user={user} onClick={() => setSelected(user)} />
        ))}
      </Box>
      {failure ? (
        <LoadFailed error={failure} onRetry={() => setAttempt(attempt + 1)} />
      ) : (
        users?.length === 0 && <NoneFound />
      )}
    </section>
  );
}
