import "../core/start/olderBrowsers";
import { phoneScreens } from "../shell/routes/phoneScreens";
import { RouteTables } from "../shell/routes/RouteTables";
import { startClient } from "./start";

startClient("mobile", RouteTables.sessionPresentMobile, phoneScreens, {
  favorite: () => import("../calls/phone/favoriteSender"),
});
