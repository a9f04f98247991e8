/*
 * Shows the side menu: up to three groups of links, then the person's orgs if there is more than
 * one. The groups are put together from the session's navigation, the brand's look and the
 * built-in system entries, and are resolved to paths before drawing. Opening and closing belong to
 * the caller; the drawer only reports them through toggle. While the list rolls, a scroll guard
 * keeps touches from reaching the links.
 */
import {
  Divider,
  List,
  ListItemButton,
  ListItemIcon,
  ListItemText,
  ListSubheader,
  SwipeableDrawer,
} from "@mui/material";
import { Fragment, useEffect, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Link } from "react-router";
import { useAppContext, useSession } from "../../core/server/useSession";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { Platform } from "../../core/support/platform/Platform";
import { dialogName } from "../../ui/dialogs/dialogName";
import { DefaultMenus } from "../routes/DefaultMenus";
import type { ResolvedMenuEntry } from "../routes/MenuEntry";
import { MenuPathResolver } from "../routes/MenuPathResolver";
import EntryIcon from "./EntryIcon";
import { entryLink } from "./entryLink";
import { MenuTitle } from "./menuTitle";

/**
 * The drawer keeps no open state of its own, so toggle has to change show or nothing moves.
 */
type Props = { show: boolean; toggle: (isOpen: boolean) => void };

/** The org's further pages, the client's own ones, and the person's other orgs. */
export default function DrawerMenu({ show, toggle }: Props) {
  const session = useSession();
  const { orgId } = useAppContext();
  const { isScrolling, handleScroll } = useScrollGuard();
  const navigation = session.getNavigation();
  const blacklist = session.getBlackList();
  const orgs = session.getOrgList();
  const close = () => toggle(false);
  const { formatMessage } = useIntl();

  const system = DefaultMenus.system[Platform.isMobile ? "mobile" : "web"];
  // The blacklist is applied to the built-in entries only; the navigation's own are taken as the
  // session gives them.
  const fixed = system.filter(({ target }) => !blacklist.includes(target));
  // The main entries appear here only for brands whose look puts them into the menu.
  const main = BrandConfig.look.mainEntries === "menu" ? navigation?.primary : undefined;
  // Entries without a path go first and empty groups after them. In the other order a group could
  // lose its last entry and still leave a divider behind.
  const menus = [main, navigation?.secondary, fixed]
    .map((menu) => MenuPathResolver.map(menu).filter(({ path }) => path))
    .filter(({ length }) => length > 0);

  // The paper is what scrolls, so the handler sits there, while the style that blocks touches goes
  // to the list inside. Swiping can close the drawer but not open it.
  return (
    <SwipeableDrawer
      anchor="right"
      open={show}
      onOpen={() => toggle(true)}
      onClose={close}
      disableSwipeToOpen
      slotProps={{
        paper: {
          className: "Dialog DrawerMenu",
          ...dialogName(formatMessage({ id: "system-menu.menu" })),
          onScroll: handleScroll,
          sx: {
            width: 300,
            maxWidth: "86vw",
            pb: "var(--safe-area-inset-bottom)",
            pt: "var(--safe-area-inset-top)",
          },
        },
      }}
    >
      <List component="nav" sx={isScrolling ? untouchable : undefined}>
        <MenuHeading id="system-menu.menu" />
        {menus.map((menu, index) => (
          <Fragment key={index}>
            {index > 0 && <Divider sx={{ my: 1 }} />}
            {menu.map((entry, place) => (
              <DrawerEntry key={place} entry={entry} close={close} />
            ))}
          </Fragment>
        ))}
        {orgs.length > 1 && (
          <>
            <MenuHeading id="header.org" text="Your orgs" />
            {orgs.map(({ id, name }) => (
              <ListItemButton
                key={id}
                component={Link}
                to={`/${id}/start`}
                selected={id === orgId}
                onClick={close}
              >
                <ListItemText primary={name} slotProps={{ primary: { noWrap: true, dir: "auto" } }} />
              </ListItemButton>
            ))}
          </>
        )}
      </List>
    </SwipeableDrawer>
  );
}

const MenuHeading = ({ id, text }: { id: string; text?: string }) => (
  <ListSubheader component="h2" disableSticky sx={{ m: 0, lineHeight: "40px", fontWeight: 700 }}>
    <FormattedMessage id={id} defaultMessage={text} />
  </ListSubheader>
);

function DrawerEntry({ entry, close }: { entry: ResolvedMenuEntry; close: () => void }) {
  // Closes in the capture phase, so it runs before a click handler that the link's props may
  // bring, and doesn't replace it.
  return (
    <ListItemButton {...entryLink(entry)} onClickCapture={close} sx={{ width: "100%" }}>
      <ListItemIcon sx={{ minWidth: 40, fontSize: 18 }}>
        <EntryIcon entry={entry} />
      </ListItemIcon>
      <ListItemText primary={<MenuTitle entry={entry} />} />
    </ListItemButton>
  );
}

/** For fingers: a mouse that turns its wheel knows where it clicks. */
const untouchable = { "@media (pointer: coarse)": { "& a, & button": { pointerEvents: "none" } } };

/** A finger that stops a rolling list must not open what lies under it. */
function useScrollGuard() {
  const [isScrolling, setScrolling] = useState(false);
  // A ref, because the timer has to outlast renders without causing one.
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Stops a waiting timer when the drawer's component goes away.
  useEffect(() => () => clearTimeout(rest.current), []);
  const handleScroll = () => {
    setScrolling(true);
    clearTimeout(rest.current);
    // Each scroll event starts the wait anew, so touches come back half a second after the last
    // one: with events at 0, 200 and 400 milliseconds, at about 900.
    rest.current = setTimeout(() => setScrolling(false), 500);
  };
  return { isScrolling, handleScroll };
}
