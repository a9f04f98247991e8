import "../core/start/olderBrowsers";
import { RouteTables } from "../shell/routes/RouteTables";
import { webScreens } from "../shell/routes/webScreens";
import { startClient } from "./start";

startClient("web", RouteTables.sessionPresentWeb, webScreens);
