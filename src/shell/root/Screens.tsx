import { Suspense, useState } from "react";
import { useLocation, useNavigationType } from "react-router";
import { currentSession } from "../../core/server/currentSession";
import { useSession } from "../../core/server/useSession";
import LoginPage from "../login/LoginPage";
import { signInPath } from "../login/signInPath";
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
  const { isLoaded } = useSession();
  if (route && !pending) return <SignedIn route={route} />;
  if (route?.row?.screen === "StartScreen" && !isLoaded) return <Redirect to="/login" />;
  return (
    <CurrentRouteContext value={route ?? { params: {} }}>
      <NoSessionLayout>
        {!route || route.row?.screen === "LoginPage" ? <LoginPage /> : <RouteScreen />}
      </NoSessionLayout>
    </CurrentRouteContext>
  );
}

/** Shows a signed-in screen to whoever is signed in. */
function SignedIn({ route }: { route: CurrentRoute }) {
  const { pathname, search, key } = useLocation();
  const isBack = useNavigationType() === "POP" && key !== "default";
  const { isLoaded } = useSession();
  const [wasLoaded] = useState(isLoaded);

  if (!isLoaded) {
    // The sign-in leads back to the address that was asked for, but not to one of somebody who has signed out.
    const isOfOther = currentSession.state.at === "nobody" && (wasLoaded || isBack);
    return <Redirect to={isOfOther ? "/login" : signInPath(pathname + search)} />;
  }
  return (
    <CurrentRouteContext value={route}>
      <Suspense>
        <SessionPart />
      </Suspense>
    </CurrentRouteContext>
  );
}
