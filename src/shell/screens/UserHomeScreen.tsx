import { useState } from "react";
import { OrgConfig } from "../../core/org/OrgConfig";
import UserProfileLoader from "../../people/users/UserProfileLoader";
import Empty from "../../ui/components/Empty";
import { LayoutPage } from "../../ui/embedded";

/** The page that the org designed for members like this one. */
export default function UserHomeScreen({ id }: { id?: string }) {
  if (!id) return <Empty icon="far fa-user" title="No user information defined" />;
  return <UserHome key={id} id={id} />;
}

function UserHome({ id }: { id: string }) {
  const [layout, setLayout] = useState<string>();
  return (
    <>
      <UserProfileLoader id={id} onLoad={(user) => setLayout(OrgConfig.homeConfig(user.groups).layout)} />
      {layout && <LayoutPage id={layout} context={id} scroll />}
    </>
  );
}
