import "../core/start/olderBrowsers";
import { shellReady } from "../core/device/shellReady";
import { sessionLoaded } from "../core/server/sessionEvents";
import { phoneScreens } from "../shell/routes/phoneScreens";
import { RouteTables } from "../shell/routes/RouteTables";
import { followBackKey } from "../ui/dialogs/backKey";
import { startClient } from "./start";

sessionLoaded.listen(async () => {
  const { AppStoreProducts } = await import("../pages/cells/purchase/AppStoreProducts");
  await shellReady;
  AppStoreProducts.Instance?.resume();
});

startClient("mobile", RouteTables.sessionPresentMobile, phoneScreens, {
  favorite: () => import("../calls/phone/favoriteSender"),
});

followBackKey();
