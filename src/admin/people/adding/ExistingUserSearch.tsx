import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useLatest } from "../../../core/support/state/useLatest";
import LoadingSpinner from "../../../ui/loading/LoadingSpinner";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import { notices } from "../../../ui/notices/notices";
import ColumnTable, { type Column } from "../ColumnTable";
import MemberStatusCell, { type AddState } from "./MemberStatusCell";
import UserFinderForm from "./UserFinderForm";
import { type FinderField, type FoundUser, UserFinderService } from "./UserFinderService";
import "./adding.css";

const notAdded = { id: "admin.user.not-created", defaultMessage: "Error adding {email}" };

/** Finds people who use the platform in other orgs, and makes them members of this one. */
export default function ExistingUserSearch() {
  const [search, setSearch] = useState<{ field: FinderField; text: string }>();
  const found = useLatest(
    async () => {
      if (!search) return undefined;
      const { data } = await UserFinderService.Instance.findByField(search.field, search.text);
      return data?.findUserBy ?? [];
    },
    [search],
    { keep: true },
  );
  const [states, setStates] = useState<Readonly<Record<string, AddState>>>({});

  async function add({ id, email }: FoundUser): Promise<void> {
    const userId = id!;
    const enter = (state: AddState) => setStates((all) => ({ ...all, [userId]: state }));
    enter("pending");
    try {
      await UserFinderService.Instance.addMember(userId);
      enter("completed");
    } catch (failure) {
      enter("fail");
      notices.fail(failure, { ...notAdded, values: { email: email ?? "" } });
    }
  }

  const columns: readonly Column<FoundUser>[] = [
    { id: "search.filter.name", text: "Name", of: ({ name }) => name },
    { id: "search.filter.email", text: "Email", of: ({ email }) => email },
    { id: "admin.module.timezone", text: "Timezone", of: ({ timezone }) => timezone },
    {
      id: "admin.Org.statusInOrg",
      text: "Status in this org",
      of: (user) => (
        <MemberStatusCell status={user.memberStatus} state={states[user.id!]} onAdd={() => add(user)} />
      ),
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
      <UserFinderForm onSearch={(field, text) => setSearch({ field, text })} />
      {found.loading && search ? (
        <LoadingSpinner sending circle />
      ) : (
        <WhenLoaded of={found}>
          {(users) =>
            users && (
              <ColumnTable
                rows={users}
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
