import { createElement } from "react";
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import type { OutboxSenders } from "../core/outbox/Outbox";
import { AppContext } from "../core/server/AppContext";
import { AuthService } from "../core/server/AuthService";
import { GraphClient } from "../core/server/GraphClient";
import { navigationSlot } from "../core/server/navigationSlot";
import { ProfileService } from "../core/server/ProfileService";
import { SessionOwner } from "../core/server/SessionOwner";
import { SessionService } from "../core/server/SessionService";
import { orgStarted, sessionLoaded, signedOut } from "../core/server/sessionEvents";
import { themeSlot } from "../core/server/themeSlot";
import { startApp } from "../core/start/AppEntry";
import type { PlatformTarget } from "../core/support/platform/nativeShell";
import { untilFetched } from "../core/support/timing/whenReachable";
import { FollowingCache } from "../people/users/FollowingCache";
import { ProfileBatcher } from "../people/users/ProfileBatcher";
import { ProfilePictureCache } from "../people/users/ProfilePictureCache";
import { UserService } from "../people/users/UserService";
import AppRoot from "../shell/root/AppRoot";
import { SessionPart } from "../shell/root/sessionPart";
import { ThemeBuilder } from "../shell/root/ThemeBuilder";
import { DefaultMenus } from "../shell/routes/DefaultMenus";
import { fetchFirstScreen } from "../shell/routes/fetchScreen";
import { MenuPathResolver } from "../shell/routes/MenuPathResolver";
import type { RouteEntry } from "../shell/routes/RouteEntry";
import type { Screen } from "../shell/routes/screen";
import { screenSlot } from "../shell/routes/screenSlot";
import { avatarSlot } from "../ui/avatars/avatarSlot";
import { followDoubleClicks } from "../ui/dialogs/doubleClicks";
import { followPresses } from "../ui/focus/followPresses";
import { scrollByKey } from "../ui/keyboard/scrollByKey";
import { cancelRefreshes } from "../ui/media/refreshPicture";
import "../ui/styles";

/** The senders of what an earlier run left in the outbox. */
const outboxSenders: OutboxSenders = {
  dispatch: () =>
    Promise.all([import("../dispatch/service/DispatchBatchSaver"), import("../streams/editor/HeldItems")]),
  chat: () => import("../chat/transport/SendQueue"),
  deletion: () => import("../dispatch/service/deletionSender"),
  comment: () => import("../streams/cards/commentSender"),
  action: () => import("../dispatch/service/DispatchEventState"),
  appointment: () => import("../calls/booking/appointmentSender"),
};

/**
 * The one place that ties the layers together: what lower layers need from higher ones, and who follows the
 * session. Listeners run in the order in which they stand here.
 */
function connectLayers(ownSenders: OutboxSenders): void {
  themeSlot.fill(ThemeBuilder);
  navigationSlot.fill({ defaultMenus: DefaultMenus, pathResolver: MenuPathResolver });
  avatarSlot.fill({
    fromCache: ProfilePictureCache.fromCache,
    setCache: ProfilePictureCache.setCache,
    shouldRefresh: ProfilePictureCache.shouldRefresh,
    fetch: (userId) => ProfilePictureCache.Instance.fetch(userId),
    requestProfile: (userId) => ProfileBatcher.Instance.requestProfile(userId),
    displayName: UserService.displayName,
    firstInitial: UserService.firstInitial,
  });

  orgStarted.listen((orgId) => FollowingCache.Instance.startOrg(orgId));
  orgStarted.listen(async (orgId) => {
    const { UnreadCounter } = await untilFetched(() => import("../chat/unread/UnreadCounter"));
    // Whoever signed out while this loaded is not counted for.
    if (AppContext.orgId === orgId) UnreadCounter.Instance.init(orgId);
  });

  // Whoever signed out while these loaded has nothing renewed, and nobody's outbox is theirs.
  sessionLoaded.listen(async () => {
    const { SessionTicker } = await untilFetched(() => import("../core/server/SessionTicker"));
    if (SessionService.Instance.isLoaded) SessionTicker.start();
  });
  sessionLoaded.listen(async () => {
    const { Outbox } = await untilFetched(() => import("../core/outbox/Outbox"));
    if (SessionService.Instance.isLoaded) await Outbox.Instance.resume({ ...outboxSenders, ...ownSenders });
  });

  // What is fetched only after sign-in joins where it is defined, as the dispatch overlays and the outbox do.
  signedOut.listen(() => FollowingCache.Instance.clear());
  signedOut.listen(() => ProfileBatcher.Instance.clear());
  signedOut.listen(() => ProfilePictureCache.clear());
  signedOut.listen(cancelRefreshes);
}

/** Whoever is still signed in needs more than the sign-in page: their data and screens come side by side with it. */
function fetchSignedIn(): void {
  if (!AuthService.Instance.hasCredentials()) return;
  AuthService.Instance.askAhead();
  const profile = ProfileService.Instance.list();
  // The many files of a screen would take the line from these two questions.
  const screen = GraphClient.Instance.buildClient().then(fetchFirstScreen);
  // What fails now is asked for again where it is needed.
  for (const part of [profile, SessionPart.fetch(), screen]) part.catch(() => {});
}

/** Starts the client of a target with the signed-in screens that it offers. */
export function startClient(
  target: PlatformTarget,
  routes: readonly RouteEntry[],
  screens: Readonly<Record<string, Screen>>,
  /** Of what only this build sends. */
  ownSenders: OutboxSenders = {},
): void {
  screenSlot.fill(screens);
  connectLayers(ownSenders);
  SessionOwner.Instance.start();
  AuthService.Instance.resumeOrg();
  followDoubleClicks();
  followPresses();
  scrollByKey();
  const root = createRoot(document.getElementById("root")!);
  // The root's first render tells the platform its target, which the device's services need next.
  startApp(() => flushSync(() => root.render(createElement(AppRoot, { target, routes }))));
  // Loads while the person types their address. A failure shows with the first question.
  GraphClient.Instance.buildClient().catch(() => {});
  fetchSignedIn();
}
