import { useEffect, useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { useSession } from "../../core/server/useSession";
import { PendingAction } from "../login/PendingAction";
import { useCurrentRoute } from "../routes/CurrentRoute";
import RouteScreen from "../routes/RouteScreen";
import MainShell from "./MainShell";
import NoAccess from "./NoAccess";

/** A signed-in screen in the main shell, once the address has been found to be one for this person. */
export default function SessionScreen() {
  const { pathname, search } = useLocation();
  const { row, params } = useCurrentRoute();
  const session = useSession();
  const [wasSignedIn] = useState(session.hasSession);
  const address = pathname + search;

  if (!session.hasSession) {
    // The sign-in leads back to the address that was asked for, but not to where somebody has just signed out.
    const keep = () => {
      if (!wasSignedIn) SessionService.Instance.initialPath = address;
    };
    return <Redirect to="/login" keep={keep} />;
  }
  // An address of another of the person's orgs, by the back button or a link: that org is opened first.
  const { org } = params;
  const isOtherOrg = org !== undefined && org !== AppContext.orgId && row?.menu !== "start";
  if (isOtherOrg && session.getOrgList().some(({ id }) => id === org)) {
    return <Redirect to={`/${org}/start`} keep={() => PendingAction.setAction(address)} />;
  }
  return <MainShell>{row?.admin && AppContext.notAdmin ? <NoAccess /> : <RouteScreen />}</MainShell>;
}

/** Goes elsewhere in place of this address, after `keep` has remembered it. */
function Redirect({ to, keep }: { to: string; keep: () => void }) {
  const navigate = useNavigate();
  // biome-ignore lint/correctness/useExhaustiveDependencies: leaves once
  useEffect(() => {
    keep();
    navigate(to, { replace: true });
  }, [to]);
  return null;
}
