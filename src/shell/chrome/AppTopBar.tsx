/*
 * Draws the bar at the top of a screen in one of two forms: a plain toolbar for a brand with its
 * own bar, or a themed app bar with the org's title and, depending on the tab place, the tabs. The
 * logo and the buttons are built once and put into whichever form applies. Session, brand and
 * props decide which buttons appear. The bell and the other buttons share one component for size
 * and labels.
 */
import { AppBar, Badge, IconButton, type Theme, ThemeProvider, Toolbar, Typography } from "@mui/material";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import { useNavigate } from "react-router";
import { useUnreadStats } from "../../chat/unread/unreadStats";
import { useAppContext, useOrgSession, useSession } from "../../core/server/useSession";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { currentPath } from "../../core/support/platform/currentPath";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import { enterScreen } from "../../ui/focus/enterScreen";
import FaIcon from "../../ui/icons/FaIcon";
import { homePath } from "../routes/homePath";
import TabMenu from "./TabMenu";
import { useTabPlace } from "./useTabPlace";

type Props = {
  /**
   * Also decides about the bell: without this callback neither the menu button nor the bell is
   * shown.
   */
  openRight?: () => void;
  search?: () => void;
  /** Without it nothing is drawn. */
  primary?: boolean;
  /** False leaves the buttons away. */
  profile?: boolean;
  /**
   * Takes the place of the org's header theme; a brand's own bar ignores it.
   */
  theme?: Theme;
};

/** Where one is, and the ways to the start page, the search, one's own channel and the menu. */
export default function AppTopBar({ openRight, search, primary, profile, theme }: Props) {
  const { header } = useOrgSession();
  const { imageColor, orgTitle } = useAppContext();
  const session = useSession();
  const goTo = useNavigate();
  const tabPlace = useTabPlace();
  const { ownBar, elevation, search: searchIcon } = BrandConfig.look;
  // Comes after the hooks, since React needs the same hooks in the same order on every render,
  // whatever primary says.
  if (!primary) return null;

  // Needs a callback from the caller, an org, and a blacklist that doesn't name the search.
  const isSearchOffered = search && session.hasOrg && !session.getBlackList().includes("globalSearch");
  // Disabled until the session is loaded, because the click asks the session where home is.
  const logo = (
    <IconButton
      edge="start"
      aria-label={BrandConfig.Brand()}
      disabled={!session.isLoaded}
      onClick={() => goTo(homePath(session.goHome()))}
      sx={{ mr: 1, p: 1 }}
    >
      {/* An edition's own bar lies on the page itself, where a white mark can't be seen. */}
      <img src={BrandConfig.logo(ownBar ? BrandConfig.Color : imageColor)} alt="" height={28} />
    </IconButton>
  );
  // Compared with false, so that leaving the prop out shows the buttons.
  const buttons = profile !== false && (
    <>
      {isSearchOffered && (
        <BarButton id="search-field.search" text="Search" onClick={search}>
          <FaIcon icon={`far ${searchIcon}`} className="brand-search" />
        </BarButton>
      )}
      {openRight && session.hasOrg && <BellButton />}
      {openRight && (
        <BarButton id="system-menu.menu" text="Menu" onClick={openRight}>
          {ownBar ? (
            <img src={BrandConfig.path(ownBar.menu)} alt="" height={20} />
          ) : (
            <FaIcon icon={BrandConfig.topIcon} />
          )}
        </BarButton>
      )}
    </>
  );

  // This form has neither the org's title nor the tabs. With content-box the inset for the safe
  // area is added to the minimum height and doesn't eat into it.
  if (ownBar) {
    return (
      <Toolbar
        component="header"
        disableGutters
        style={{ minHeight: LayoutMetrics.header }}
        sx={{ boxSizing: "content-box", pt: "var(--safe-area-inset-top)", px: 2 }}
      >
        {logo}
        <img
          src={BrandConfig.path(ownBar.wordMark)}
          alt=""
          height={20}
          style={{ flex: 1, minWidth: 0, objectFit: "contain", objectPosition: "left" }}
        />
        {buttons}
      </Toolbar>
    );
  }
  // With inline tabs the title is held to 280 pixels so that they fit beside it. Otherwise it
  // takes the free width and pushes the buttons to the edge. Tabs at the top get a line of their
  // own below the toolbar, inside the same bar.
  return (
    <ThemeProvider theme={theme ?? header}>
      <AppBar position="sticky" elevation={elevation} sx={{ pt: "var(--safe-area-inset-top)" }}>
        <Toolbar
          disableGutters
          className="AppTopBar"
          style={{ minHeight: LayoutMetrics.simpleHeader, height: LayoutMetrics.simpleHeader }}
          sx={{ px: { xs: 1.5, md: 3 }, gap: 0.5 }}
        >
          {logo}
          <Typography
            variant="subtitle1"
            component="div"
            noWrap
            dir="auto"
            sx={tabPlace === "inline" ? { maxWidth: 280 } : { flex: 1 }}
          >
            {orgTitle}
          </Typography>
          {tabPlace === "inline" && <TabMenu isInline />}
          {buttons}
        </Toolbar>
        {tabPlace === "top" && <TabMenu />}
      </AppBar>
    </ThemeProvider>
  );
}

/**
 * A component of its own, so the unread count is only followed while the bell is drawn.
 */
function BellButton() {
  const { orgId, selfChannel } = useAppContext();
  const { selfCount } = useUnreadStats();
  const goTo = useNavigate();
  const openChannel = () => {
    // Compared with the current path to tell whether the channel is already open. In that case the
    // focus is moved by hand, and the navigation still follows.
    const path = `/${orgId}/chat/${selfChannel}`;
    // Only a new screen takes the focus by itself.
    if (currentPath() === path) enterScreen(document.querySelector("main")!);
    goTo(path);
  };
  return (
    <BarButton id="shell.own-channel" text="My notifications" count={selfCount} onClick={openChannel}>
      <Badge badgeContent={selfCount} color="secondary">
        <FaIcon icon="fas fa-bell" className="brand-icons" />
      </Badge>
    </BarButton>
  );
}

type BarButtonProps = {
  id: string;
  text: string;
  /**
   * Becomes part of the spoken label only; the visible badge is up to the children.
   */
  count?: number;
  onClick: () => void;
  children: ReactNode;
};

function BarButton({ id, text, count, onClick, children }: BarButtonProps) {
  const { formatMessage } = useIntl();
  // With a count of 3 the label is read as "My notifications (3)"; a count of 0 or none leaves the
  // brackets away. The title, a tooltip for the mouse, is set on the web only.
  const label = formatMessage({ id, defaultMessage: text });
  return (
    <IconButton
      color="inherit"
      title={Platform.isWeb ? label : undefined}
      aria-label={count ? `${label} (${count})` : label}
      onClick={() => onClick()}
      sx={{ width: 44, height: 44, fontSize: 19 }}
    >
      {children}
    </IconButton>
  );
}
