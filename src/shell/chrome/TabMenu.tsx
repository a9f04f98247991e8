import { Tab, Tabs } from "@mui/material";
import { useMemo } from "react";
import { useIntl } from "react-intl";
import { useLocation } from "react-router";
import { useAppContext, useSession } from "../../core/server/useSession";
import { Platform } from "../../core/support/platform/Platform";
import { ThemeBuilder } from "../root/ThemeBuilder";
import { type CurrentRoute, useCurrentRoute } from "../routes/CurrentRoute";
import type { ResolvedMenuEntry } from "../routes/MenuEntry";
import { MenuPathResolver } from "../routes/MenuPathResolver";
import EntryIcon from "./EntryIcon";
import { entryLink } from "./entryLink";
import { menuMessage } from "./menuTitle";

/**
 * The tab of the screen that is open: the one that leads to this address, or else the first whose target, and name if
 * it has one, are those of the route.
 */
export function selectedTab(
  tabs: ResolvedMenuEntry[],
  { row, params }: CurrentRoute,
  address: string,
): number {
  const leadsHere = tabs.findIndex(({ path }) => path === address);
  if (leadsHere >= 0) return leadsHere;
  return tabs.findIndex(({ target, name }) => row?.path.includes(target) && (!name || name === params.name));
}

type Props = {
  /** Lies in the bar at the bottom. */
  isBottom?: boolean;
  /** Shares its line with the title, as there is room on the web. */
  isInline?: boolean;
};

/** The org's main navigation. */
export default function TabMenu({ isBottom, isInline }: Props) {
  const session = useSession();
  const { actionColor, fontColor } = useAppContext();
  const { formatMessage } = useIntl();
  const route = useCurrentRoute();
  const { pathname } = useLocation();
  const primary = session.isLoaded ? session.getNavigation()?.primary : undefined;
  const tabs = useMemo(() => MenuPathResolver.map(primary).filter(({ path }) => path), [primary]);
  if (!isInline && tabs.length === 0) return null;
  const selected = selectedTab(tabs, route, session.entryAt(pathname)?.path ?? pathname);
  const isOrgColor = fontColor === "primary" || fontColor === "secondary";

  return (
    <Tabs
      component="nav"
      className={Platform.isMobile ? "MobileMenu" : undefined}
      value={selected < 0 ? false : selected}
      variant={isInline ? "scrollable" : "fullWidth"}
      textColor="inherit"
      slotProps={{
        indicator: {
          sx: {
            display: isBottom ? "none" : undefined,
            height: 3,
            bgcolor: ({ palette }) =>
              isInline
                ? "currentColor"
                : ThemeBuilder.asText(palette[actionColor === "primary" ? "primary" : "secondary"].main),
          },
        },
      }}
      sx={
        isInline
          ? {
              flex: 1,
              ml: 3,
              alignSelf: "stretch",
              "& .MuiTab-root": { minHeight: 58, minWidth: 0, px: 2, gap: 1, opacity: 1 },
            }
          : {
              minHeight: 48,
              bgcolor: "background.paper",
              color: ({ palette }) => (isOrgColor ? ThemeBuilder.asText(palette[fontColor].main) : fontColor),
              "& .MuiTab-root": { minHeight: 48, minWidth: 0, fontSize: 20, opacity: 1 },
              "& .MuiTab-root:not(.Mui-selected) i": { opacity: 0.7 },
              "& .Mui-selected::before": {
                content: isBottom ? '""' : "none",
                position: "absolute",
                inset: "8px calc(50% - 30px)",
                borderRadius: 4,
                bgcolor: "currentColor",
                opacity: 0.12,
              },
            }
      }
    >
      {tabs.map((entry, index) => {
        const title = formatMessage(menuMessage(entry));
        return (
          <Tab
            key={index}
            {...entryLink(entry)}
            title={Platform.isWeb && !isInline ? title : undefined}
            icon={<EntryIcon entry={entry} />}
            iconPosition="start"
            label={
              <span
                className={isInline ? undefined : "visually-hidden"}
                style={{ textTransform: "capitalize" }}
              >
                {title}
              </span>
            }
          />
        );
      })}
    </Tabs>
  );
}
