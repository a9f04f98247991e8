import { useEffect } from "react";
import { useLocation } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { useSession } from "../../core/server/useSession";
import { useLatest } from "../../core/support/state/useLatest";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { useTabPlace } from "../chrome/useTabPlace";
import { inOwnOrg } from "../login/landingPath";
import { useCurrentRoute } from "../routes/CurrentRoute";
import RouteScreen from "../routes/RouteScreen";
import MainShell from "./MainShell";
import NoAccess from "./NoAccess";
import NoOrg from "./NoOrg";
import Redirect from "./Redirect";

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
  const { org } = params;
  const { pathname, search } = useLocation();
  const address = pathname + search;
  const session = useSession();
  // What the bars leave to the screen depends on it.
  useTabPlace();
  const isOtherOrg = org !== AppContext.orgId && session.getOrgList().some(({ id }) => id === org);
  if (org && isOtherOrg) return <OrgOpening key={org} id={org} />;
  if (!session.hasOrg && row?.path.startsWith("/:org")) return <NoOrg />;
  if (inOwnOrg(address) !== address) return <Redirect to={inOwnOrg(address)} />;
  return row?.admin && AppContext.notAdmin ? <NoAccess /> : <RouteScreen />;
}

/** The address names another of the person's orgs. Its screen is shown once that is open. */
function OrgOpening({ id }: { id: string }) {
  const { error, retry } = useLatest(() => openOrg(id), [id]);
  useEffect(() => () => SessionService.Instance.stayInOrg(), []);
  return error ? <LoadFailed onRetry={retry} /> : <ListSkeleton />;
}

async function openOrg(id: string): Promise<void> {
  await SessionService.Instance.loadOrg({ id });
  if (id !== AppContext.orgId) throw new Error("The org can't be read");
}
