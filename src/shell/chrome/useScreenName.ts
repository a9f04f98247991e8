import { useMemo } from "react";
import { useIntl } from "react-intl";
import { useLocation } from "react-router";
import { useAppContext, useSession } from "../../core/server/useSession";
import { Platform } from "../../core/support/platform/Platform";
import { DefaultMenus } from "../routes/DefaultMenus";
import { MenuPathResolver } from "../routes/MenuPathResolver";
import { menuMessage } from "./menuTitle";

/** What the menus call the screen that is open. Missing where none of their entries leads there. */
export function useScreenName(): string | undefined {
  const session = useSession();
  const { pathname } = useLocation();
  const { formatMessage } = useIntl();
  const { orgId, selfChannel } = useAppContext();
  const navigation = session.getNavigation();
  const entry = useMemo(() => {
    const { primary = [], secondary = [] } = navigation ?? {};
    const system = DefaultMenus.system[Platform.isMobile ? "mobile" : "web"];
    const entries = MenuPathResolver.map([...primary, ...secondary, ...system]);
    const address = session.entryAt(pathname)?.path ?? pathname;
    // The chat's entry leaves open which channel. One's notifications have a button of their own.
    const isOwnChannel = address === `/${orgId}/chat/${selfChannel}`;
    const leadsNearby = ({ path = "" }) =>
      !isOwnChannel && path.includes("/:") && address.startsWith(path.replace(/:.*/, ""));
    return entries.find(({ path }) => path === address) ?? entries.find(leadsNearby);
  }, [session, navigation, pathname, orgId, selfChannel]);
  return entry && formatMessage(menuMessage(entry));
}
