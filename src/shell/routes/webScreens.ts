import { commonScreens } from "./commonScreens";
import type { ScreenName } from "./RouteTables";
import { type Screen, screen } from "./screen";

/** The screens of the web. The other build never gets what only this one names. */
export const webScreens: Record<ScreenName<"sessionPresentWeb">, Screen> = {
  ...commonScreens,
  AdminLiteUsersPage: screen(() => import("../../admin/people/lite/AdminLiteUsersPage")),
  AdminShell: screen(() => import("../../admin/console/AdminShell")),
  ChartScreen: screen(() => import("../../pages/chart/ChartScreen")),
  ChatScreenWeb: screen(() => import("../../chat/screens/ChatScreenWeb")),
  ContentPageScreen: screen(() => import("../../programs/content/ContentPageScreen")),
  DashboardScreenWeb: screen(() => import("../screens/DashboardScreen")),
  DispatchGrid: screen(() => import("../../streams/grid/DispatchGrid")),
  PageGridScreen: screen(() => import("../../pages/grid/PageGridScreen")),
  ProgramsDashboardScreen: screen(() => import("../../authoring/programs/dashboard/ProgramsDashboardScreen")),
  ProgramsScreenWeb: screen(() => import("../../programs/history/ProgramHistory")),
  RosterScreenWeb: screen(() => import("../screens/RosterScreen")),
  StreamScreenWeb: screen(() => import("../../streams/feed/StreamScreen")),
  SystemAdminShell: screen(() => import("../../admin/console/SystemAdminShell")),
  VideoRoomPage: screen(() => import("../../calls/video/VideoRoomPage")),
};
