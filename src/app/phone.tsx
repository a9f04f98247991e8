import "../core/start/olderBrowsers";
import { sessionLoaded } from "../core/server/sessionEvents";
import { phoneScreens } from "../shell/routes/phoneScreens";
import { RouteTables } from "../shell/routes/RouteTables";
import { startClient } from "./start";

const fetchStore = () => import("../pages/cells/purchase/AppStoreProducts");
sessionLoaded.listen(async () => (await fetchStore()).AppStoreProducts.Instance?.resume());

startClient("mobile", RouteTables.sessionPresentMobile, phoneScreens, {
  favorite: () => import("../calls/phone/favoriteSender"),
  purchase: fetchStore,
});

void import("../ui/components/backKey").then(({ followBackKey }) => followBackKey());
