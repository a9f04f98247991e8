import "../core/start/olderBrowsers";
import { followTranslation } from "../core/start/translatedPage";
import { RouteTables } from "../shell/routes/RouteTables";
import { webScreens } from "../shell/routes/webScreens";
import { startClient } from "./start";

followTranslation();
startClient("web", RouteTables.sessionPresentWeb, webScreens);
