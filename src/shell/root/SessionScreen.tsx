import { AppContext } from "../../core/server/AppContext";
import { useSession } from "../../core/server/useSession";
import { useTabPlace } from "../chrome/useTabPlace";
import { useCurrentRoute } from "../routes/CurrentRoute";
import RouteScreen from "../routes/RouteScreen";
import MainShell from "./MainShell";
import NoAccess from "./NoAccess";
import NoOrg from "./NoOrg";

/** A signed-in screen in the main shell. */
export default function SessionScreen() {
  return (
    <MainShell>
      <Screen />
    </MainShell>
  );
}

function Screen() {
  const { row, params } = useCurrentRoute();
  const { hasOrg } = useSession();
  // What the bars leave to the screen depends on it.
  useTabPlace();
  // The way to another org stays open.
  const isOfOrg = row?.path.startsWith("/:org") && !(row.menu === "start" && params.org !== AppContext.orgId);
  if (!hasOrg && isOfOrg) return <NoOrg />;
  return row?.admin && AppContext.notAdmin ? <NoAccess /> : <RouteScreen />;
}
