import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { Log } from "../../../core/support/Log";
import { useLatest } from "../../../core/support/useLatest";
import Empty from "../../../ui/components/Empty";
import LoadingSpinner from "../../../ui/components/LoadingSpinner";
import WhenLoaded from "../../../ui/components/WhenLoaded";
import MemberStatusCell, { type AddState } from "./MemberStatusCell";
import UserFinderForm from "./UserFinderForm";
import { type FinderField, UserFinderService } from "./UserFinderService";
import "./adding.css";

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

  async function add(userId: string): Promise<void> {
    const enter = (state: AddState) => setStates((all) => ({ ...all, [userId]: state }));
    enter("pending");
    try {
      await UserFinderService.Instance.addMember(userId);
      enter("completed");
    } catch (failure) {
      Log.error(failure);
      enter("fail");
    }
  }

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
            users &&
            (users.length === 0 ? (
              <Empty
                icon="users"
                title={<FormattedMessage id="search.none-found" defaultMessage="None found" />}
              />
            ) : (
              <table className="found-users">
                <thead>
                  <tr>
                    <th scope="col">
                      <FormattedMessage id="search.filter.name" defaultMessage="Name" />
                    </th>
                    <th scope="col">
                      <FormattedMessage id="search.filter.email" defaultMessage="Email" />
                    </th>
                    <th scope="col">
                      <FormattedMessage id="admin.module.timezone" defaultMessage="Timezone" />
                    </th>
                    <th scope="col">
                      <FormattedMessage id="admin.Org.statusInOrg" defaultMessage="Status in this org" />
                    </th>
                  </tr>
                </thead>
                <tbody>
                  {users.map(({ id, name, email, timezone, memberStatus }) => (
                    <tr key={id}>
                      <td dir="auto">{name}</td>
                      <td>{email}</td>
                      <td>{timezone}</td>
                      <td>
                        <MemberStatusCell status={memberStatus} state={states[id!]} onAdd={() => add(id!)} />
                      </td>
                    </tr>
                  ))}
                </tbody>
              </table>
            ))
          }
        </WhenLoaded>
      )}
    </section>
  );
}
