import { FormattedMessage } from "react-intl";
import { OrgConfig } from "../../core/org/OrgConfig";
import { useLatest } from "../../core/support/state/useLatest";
import { loadUser } from "../../people/users/loadUser";
import type { UserRecord } from "../../people/users/UserRecord";
import { LayoutPage } from "../../ui/embedded";
import Empty from "../../ui/loading/Empty";
import WhenLoaded from "../../ui/loading/WhenLoaded";

/** The page that the org designed for members like this one. */
export default function UserHomeScreen({ id }: { id?: string }) {
  const user = useLatest<UserRecord | undefined>(
    (showKnown) => (id ? loadUser(id, showKnown) : undefined),
    [id],
  );
  if (!id) return <NoHome />;
  return (
    // Their groups only choose the page, which says by itself what is missing.
    <WhenLoaded of={user.data ? { ...user, isComplete: true } : user}>
      {(person) => {
        const { layout } = OrgConfig.homeConfig(person?.groups);
        return layout ? <LayoutPage key={id} id={layout} context={id} scroll /> : <NoHome />;
      }}
    </WhenLoaded>
  );
}

function NoHome() {
  return (
    <Empty
      icon="far fa-user"
      title={<FormattedMessage id="people.no-home" defaultMessage="No user information defined" />}
    />
  );
}
