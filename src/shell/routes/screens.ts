import { Log } from "../../core/support/Log";
import { type FetchablePart, fetchable } from "./fetchAhead";
import NotLoaded from "./NotLoaded";
import type { ScreenName } from "./RouteTables";

/** A screen that can't be fetched says so in its place; the rest of the client goes on. */
const screen = (load: Parameters<typeof fetchable>[0]): FetchablePart =>
  fetchable(() =>
    load().catch((failure) => {
      Log.error(failure);
      return { default: NotLoaded };
    }),
  );

/** Screens get what their address says as properties. "later": this version of the client does not have the screen yet. */
export const screens: Record<ScreenName, FetchablePart | "later"> = {
  AboutScreen: screen(() => import("../screens/AboutScreen")),
  ActionScreen: "later",
  AddRelationScreen: screen(() => import("../../people/relations/AddRelationScreen")),
  AdminLiteUsersPage: "later",
  AdminShell: "later",
  AssistantScreen: "later",
  AssistantTestsScreen: "later",
  CalendarScreen: "later",
  CatalogScreen: screen(() => import("../screens/CatalogScreen")),
  ChannelsScreen: "later",
  ChartScreen: "later",
  ChatScreenMobile: "later",
  ChatScreenWeb: "later",
  CollageScreen: "later",
  CommunicatorScreen: screen(() => import("../screens/CommunicatorScreen")),
  ContentDialogScreen: "later",
  ContentPageScreen: "later",
  CreateRelatedUserScreen: screen(() => import("../../people/relations/CreateRelatedUserScreen")),
  DashboardScreenMobile: screen(() => import("../screens/DashboardScreen")),
  DashboardScreenWeb: screen(() => import("../screens/DashboardScreen")),
  DispatchCarouselPage: "later",
  DispatchGrid: "later",
  DropletScreen: screen(() => import("../screens/DropletScreen")),
  InboxScreen: screen(() => import("../screens/InboxScreen")),
  LayoutPageScreen: screen(() => import("../screens/LayoutPageScreen")),
  LocalFilesScreen: screen(() => import("../../ui/files/LocalFilesScreen")),
  LoginPage: screen(() => import("../login/LoginPage")),
  LogoutScreen: screen(() => import("../screens/LogoutScreen")),
  MobileVideoRoomPage: "later",
  NotebooksScreen: "later",
  OutboxScreen: "later",
  PageCardsScreen: "later",
  PageGridScreen: "later",
  PhoneContactsScreen: "later",
  PhoneScreen: "later",
  ProfileScreen: screen(() => import("../screens/ProfileScreen")),
  ProfileWizard: screen(() => import("../../people/wizard/ProfileWizard")),
  ProgramCalendarScreen: "later",
  ProgramCardsScreen: "later",
  ProgramsDashboardScreen: "later",
  ProgramsScreenMobile: "later",
  ProgramsScreenWeb: "later",
  RedeemJoinCodeScreen: screen(() => import("../screens/RedeemJoinCodeScreen")),
  RelationsScreen: screen(() => import("../../people/relations/RelationsScreen")),
  RosterScreenMobile: screen(() => import("../screens/RosterScreen")),
  RosterScreenWeb: screen(() => import("../screens/RosterScreen")),
  RunScriptScreen: "later",
  SchedulesScreen: "later",
  SessionLinkScreen: screen(() => import("../screens/SessionLinkScreen")),
  StartScreen: screen(() => import("../screens/StartScreen")),
  StreamScreenMobile: "later",
  StreamScreenWeb: "later",
  SystemAdminShell: "later",
  TestScreen: screen(() => import("../screens/TestScreen")),
  UnreadChannelsScreen: "later",
  UserHomeScreen: screen(() => import("../screens/UserHomeScreen")),
  VideoRoomPage: "later",
  WikiPageScreen: "later",
};
