import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useStore } from "../../../core/support/state/Store";
import { useLatest } from "../../../core/support/state/useLatest";
import LoadingSpinner from "../../../ui/loading/LoadingSpinner";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import ColumnTable, { type Column } from "../ColumnTable";
import MemberStatusCell from "./MemberStatusCell";
import { orgMembers } from "./orgMembers";
import UserFinderForm from "./UserFinderForm";
import { type FinderField, type FoundUser, UserFinderService } from "./UserFinderService";
import "./adding.css";

/** Finds people who use the platform in other orgs, and makes them members of this one. */
export default function ExistingUserSearch() {
  const [search, setSearch] = useState<{ field: FinderField; text: string }>();
  const found = useLatest(
    async () => {
      if (!search) return undefined;
      const askedAt = performance.now();
      const { data } = await UserFinderService.Instance.findByField(search.field, search.text);
      return { users: data?.findUserBy ?? [], askedAt };
    },
    [search],
    { keep: true },
  );
  useStore(orgMembers);

  const columns: readonly Column<FoundUser>[] = [
    { id: "search.filter.name", text: "Name", of: ({ name }) => name },
    { id: "search.filter.email", text: "Email", of: ({ email }) => email },
    { id: "admin.module.timezone", text: "Timezone", of: ({ timezone }) => timezone },
    {
      id: "admin.Org.statusInOrg",
      text: "Status in this org",
      of: ({ id, email, memberStatus }) => {
        const change = { ids: [id!], from: false, to: true, title: email ?? "" } as const;
        return (
          <MemberStatusCell
            status={memberStatus}
            adding={orgMembers.since(found.data?.askedAt ?? 0, change.ids)}
            onAdd={() => orgMembers.press(change)}
          />
        );
      },
    },
  ];

  return (
    <section className="find-users">
      <h2>
        <FormattedMessage
          id="admin.user.searchText"
          defaultMessage="Search for existing users outside of this org"
        />
      </h2>
      <UserFinderForm
        onSearch={(field, text) => setSearch({ field, text })}
        found={found.isComplete ? found.data?.users.length : undefined}
      />
      {found.loading && search ? (
        <LoadingSpinner sending circle />
      ) : (
        <WhenLoaded of={found}>
          {(answer) =>
            answer && (
              <ColumnTable
                rows={answer.users}
                columns={columns}
                none={<FormattedMessage id="search.none-found" defaultMessage="None found" />}
              />
            )
          }
        </WhenLoaded>
      )}
    </section>
  );
}
