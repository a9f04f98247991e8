import { Backdrop, Box, ThemeProvider } from "@mui/material";
import { lazy, type ReactNode, Suspense, useEffect, useMemo, useRef, useState } from "react";
import { useLocation, useNavigationType } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { useOrgSession, useSession } from "../../core/server/useSession";
import { currentPath } from "../../core/support/platform/currentPath";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import { enterScreen } from "../../ui/focus/enterScreen";
import ContestQuestion from "../../ui/forms/contest/ContestQuestion";
import PartBoundary from "../../ui/loading/PartBoundary";
import { retriable } from "../../ui/loading/retriable";
import NoticeBar from "../../ui/notices/NoticeBar";
import AppTopBar from "../chrome/AppTopBar";
import BackToCall from "../chrome/BackToCall";
import BottomBar from "../chrome/BottomBar";
import DrawerMenu from "../chrome/DrawerMenu";
import { useScreenName } from "../chrome/useScreenName";
import { useTabPlace } from "../chrome/useTabPlace";
import { useCurrentRoute } from "../routes/CurrentRoute";
import { BackgroundImages } from "./BackgroundImages";
import "./tellMembership";

const GlobalSearch = lazy(retriable(() => import("../search/GlobalSearch")));
const ProfileWizard = lazy(retriable(() => import("../../people/wizard/ProfileWizard")));
const RecipeSpeedDial = lazy(retriable(() => import("../chrome/RecipeSpeedDial")));

type Overlay = "menu" | "search" | "speedDial";

/** The frame around every signed-in screen. */
export default function MainShell({ children }: { children: ReactNode }) {
  const { pathname, search } = useLocation();
  const screen = useNewScreen(pathname, search);
  const { theme } = useOrgSession();
  const session = useSession();
  const tabPlace = useTabPlace();
  // What lies over one screen is not open on the next. The address is that of the next one while it is being drawn.
  const [opened, setOpened] = useState<{ overlay: Overlay; on: string }>();
  const open = opened?.on === currentPath() ? opened.overlay : undefined;
  if (opened && !open) setOpened(undefined);
  // Closing is heard from overlays that aren't open, too: the dial closes whenever it loses the focus.
  const toggle =
    (overlay: Overlay) =>
    (isOpen = open !== overlay) =>
      setOpened((now) => {
        if (isOpen) return { overlay, on: currentPath() };
        return now?.overlay === overlay ? undefined : now;
      });

  const navigation = session.getNavigation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each path picks its picture anew, a drawing does not
  const background = useMemo(() => BackgroundImages.background(pathname), [pathname, navigation]);

  // The wizard closes itself: it may still be saving when the profile counts as complete already.
  const { orgId } = AppContext;
  const [newIn, setNewIn] = useState<string>();
  const newHere = AppContext.wizardComplete === false ? orgId : undefined;
  if (newIn !== orgId && newIn !== newHere) setNewIn(newHere);

  const recipes = [...session.getRecipe()].reverse();
  const { row, params } = useCurrentRoute();
  const frame = row?.frame;
  // While another org is on its way, nobody begins anything in this one: its dialogs close when that opens.
  const isOrgOpen = !params.org || params.org === orgId;
  const showsSpeedDial = recipes.length > 0 && !frame && isOrgOpen;
  // The web keeps its one way around the client on every screen.
  const showsTopBar = Platform.isWeb || frame !== "none";

  return (
    <ThemeProvider theme={theme}>
      <Box
        className={tabPlace === "bottom" ? "PhoneLayout with-bottom-bar" : "PhoneLayout"}
        style={background}
        sx={{ display: "flex", flexDirection: "column", minHeight: LayoutMetrics.fullHeight() }}
      >
        <AppTopBar
          openRight={toggle("menu")}
          // Somebody may press again while it is fetched.
          search={() => toggle("search")(true)}
          primary={showsTopBar}
        />
        {/* What can't be fetched or drawn says so here, in sight. */}
        <PartBoundary of={open}>
          <Suspense>
            {newIn === orgId && <ProfileWizard key={orgId} startup />}
            {open === "search" && <GlobalSearch key={orgId} open close={() => toggle("search")(false)} />}
          </Suspense>
        </PartBoundary>
        {/* Behind the screen, no key would ever get to it: a stream has no end. */}
        {showsSpeedDial && (
          <PartBoundary>
            <Suspense>
              {/* What is written in its dialogs is for the people of the org in which they were opened. */}
              <RecipeSpeedDial
                key={orgId}
                recipes={recipes}
                show={open === "speedDial"}
                toggle={toggle("speedDial")}
              />
            </Suspense>
          </PartBoundary>
        )}
        <Box
          component="main"
          ref={screen}
          // Heard wherever the focus comes to a new screen; the page's own title is the same on all of them.
          aria-label={useScreenName()}
          tabIndex={-1}
          sx={{
            flex: 1,
            minWidth: 0,
            display: "flex",
            flexDirection: "column",
            pt: showsTopBar ? 0 : "var(--safe-area-inset-top)",
          }}
        >
          {children}
        </Box>
        <DrawerMenu show={open === "menu"} toggle={toggle("menu")} />
        <Backdrop
          open={open === "speedDial"}
          sx={{ bgcolor: "rgb(0 0 0 / 0.7)", zIndex: ({ zIndex }) => zIndex.appBar + 1 }}
        />
        {tabPlace === "bottom" && <BottomBar primary={showsTopBar} />}
        <BackToCall />
        <NoticeBar />
        <ContestQuestion />
      </Box>
    </ThemeProvider>
  );
}

/**
 * A new screen begins at its top, with the focus in it: the link that led there often went with the old one, or with a
 * menu that gave the focus back to its button. Going back leaves the place to the screen and the browser, which remember
 * it, and the focus where the screen has put it.
 */
function useNewScreen(pathname: string, search: string) {
  const screen = useRef<HTMLElement>(null);
  const isBack = useNavigationType() === "POP";
  // biome-ignore lint/correctness/useExhaustiveDependencies: each path begins anew
  useEffect(() => {
    if (!isBack) window.scrollTo(0, 0);
    // A page that was just loaded begins with its menu.
    if (!navigator.userActivation?.hasBeenActive) return;
    const frame = requestAnimationFrame(() => {
      // A tab keeps it, and says which screen is open. So do shortcuts opened meanwhile: they close without it. On an
      // iPhone, a pressed link or button doesn't take it from the screen before.
      const isLeft = document.activeElement?.matches(
        isBack ? "body, main" : "body, main, button:not(main *, .MuiModal-root *, [aria-expanded=true])",
      );
      if (isLeft && screen.current) enterScreen(screen.current);
    });
    return () => cancelAnimationFrame(frame);
  }, [pathname]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a step back may close what was open on the same screen
  useEffect(() => {
    if (!isBack || !navigator.userActivation?.hasBeenActive) return;
    const frame = requestAnimationFrame(() => {
      if (document.activeElement === document.body && screen.current) enterScreen(screen.current);
    });
    return () => cancelAnimationFrame(frame);
  }, [search]);
  return screen;
}
