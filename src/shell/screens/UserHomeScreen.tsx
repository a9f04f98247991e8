import { FormattedMessage } from "react-intl";
import { OrgConfig } from "../../core/org/OrgConfig";
import { useLatest } from "../../core/support/state/useLatest";
import { loadUser } from "../../people/users/loadUser";
import { LayoutPage } from "../../ui/embedded";
import Empty from "../../ui/loading/Empty";
import WhenLoaded from "../../ui/loading/WhenLoaded";

/** The page that the org designed for members like this one. */
export default function UserHomeScreen({ id }: { id?: string }) {
  const user = useLatest(() => (id ? loadUser(id) : undefined), [id]);
  if (!id) return <NoHome />;
  return (
    <WhenLoaded of={user}>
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
