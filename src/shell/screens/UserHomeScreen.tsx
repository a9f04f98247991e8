import { useState } from "react";
import { OrgConfig } from "../../core/org/OrgConfig";
import UserProfileLoader from "../../people/users/UserProfileLoader";
import { LayoutPage } from "../laterParts";

/** The page that the org designed for members like this one. */
export default function UserHomeScreen({ id }: { id?: string }) {
  if (!id) return <p>No user information defined</p>;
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
