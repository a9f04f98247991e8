import { AppContext } from "../../core/server/AppContext";
import { useCurrentRoute } from "../routes/CurrentRoute";
import RouteScreen from "../routes/RouteScreen";
import MainShell from "./MainShell";
import NoAccess from "./NoAccess";

/** A signed-in screen in the main shell. */
export default function SessionScreen() {
  const { row } = useCurrentRoute();
  return <MainShell>{row?.admin && AppContext.notAdmin ? <NoAccess /> : <RouteScreen />}</MainShell>;
}
