import { Suspense, useState } from "react";
import { useLocation } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { PendingAction } from "../../core/server/PendingAction";
import { SessionOwner } from "../../core/server/SessionOwner";
import { useSession } from "../../core/server/useSession";
import LoginPage from "../login/LoginPage";
import { signInPath } from "../login/landingPath";
import { type CurrentRoute, CurrentRouteContext } from "../routes/CurrentRoute";
import { matchRoute } from "../routes/matchRoute";
import type { RouteEntry } from "../routes/RouteEntry";
import RouteScreen from "../routes/RouteScreen";
import { RouteTables } from "../routes/RouteTables";
import NoSessionLayout from "./NoSessionLayout";
import Redirect from "./Redirect";
import { SessionPart } from "./sessionPart";

/** Shows the screen of the current address in its layout, and the sign-in where no other answers. */
export default function Screens({ session }: { session: readonly RouteEntry[] }) {
  const { pathname } = useLocation();
  const pending = matchRoute(RouteTables.sessionPending, pathname);
  const route = pending ?? matchRoute(session, pathname);
  const { hasSession } = useSession();
  if (route && !pending) return <SignedIn route={route} />;
  if (route?.row?.screen === "StartScreen" && !hasSession) return <Redirect to="/login" />;
  return (
    <CurrentRouteContext value={route ?? { params: {} }}>
      <NoSessionLayout>
        {!route || route.row?.screen === "LoginPage" ? <LoginPage /> : <RouteScreen />}
      </NoSessionLayout>
    </CurrentRouteContext>
  );
}

/** Shows a signed-in screen, once its address has been found to be one for this person. */
function SignedIn({ route }: { route: CurrentRoute }) {
  const { pathname, search } = useLocation();
  const session = useSession();
  const [wasSignedIn] = useState(session.hasSession);
  const address = pathname + search;

  if (!session.hasSession) {
    // The sign-in leads back to the address that was asked for, but not to where somebody has just signed out.
    const hasLeft = wasSignedIn && !SessionOwner.Instance.refusedPerson;
    return <Redirect to={hasLeft ? "/login" : signInPath(address)} />;
  }
  // An address of another of the person's orgs, by the back button or a link: that org is opened first.
  const { org } = route.params;
  const isOtherOrg = org !== undefined && org !== AppContext.orgId && route.row?.menu !== "start";
  if (isOtherOrg && session.getOrgList().some(({ id }) => id === org)) {
    return <Redirect to={`/${org}/start`} before={() => PendingAction.setAction(address)} />;
  }
  return (
    <CurrentRouteContext value={route}>
      <Suspense>
        <SessionPart />
      </Suspense>
    </CurrentRouteContext>
  );
}
