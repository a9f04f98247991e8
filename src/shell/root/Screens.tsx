import { lazy, Suspense } from "react";
import { useLocation } from "react-router";
import LoginPage from "../login/LoginPage";
import { CurrentRouteContext } from "../routes/CurrentRoute";
import { matchRoute } from "../routes/matchRoute";
import type { RouteEntry } from "../routes/RouteEntry";
import { RouteTables } from "../routes/RouteTables";
import NoSessionLayout from "./NoSessionLayout";

// Nobody needs the signed-in frame before they are signed in.
const SessionScreen = lazy(() => import("./SessionScreen"));
const PlainScreen = lazy(() => import("../routes/RouteScreen"));

/** Shows the screen of the current address in its layout, and the sign-in where no other answers. */
export default function Screens({ session }: { session: readonly RouteEntry[] }) {
  const { pathname } = useLocation();

  const pending = matchRoute(RouteTables.sessionPending, pathname);
  const route = pending ?? matchRoute(session, pathname);
  if (route && !pending) {
    return (
      <CurrentRouteContext value={route}>
        <Suspense>
          <SessionScreen />
        </Suspense>
      </CurrentRouteContext>
    );
  }
  return (
    <CurrentRouteContext value={route ?? { params: {} }}>
      <NoSessionLayout>
        {!route || route.row?.screen === "LoginPage" ? (
          <LoginPage />
        ) : (
          <Suspense>
            <PlainScreen />
          </Suspense>
        )}
      </NoSessionLayout>
    </CurrentRouteContext>
  );
}
