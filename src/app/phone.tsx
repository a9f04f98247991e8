import "../core/start/olderBrowsers";
import { RouteTables } from "../shell/routes/RouteTables";
import { startClient } from "./start";

startClient("mobile", RouteTables.sessionPresentMobile);
