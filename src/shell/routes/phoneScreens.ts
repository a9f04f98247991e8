import { commonScreens } from "./commonScreens";
import type { ScreenName } from "./RouteTables";
import { type Screen, screen } from "./screen";

/** The screens of the phone. The other build never gets what only this one names. */
export const phoneScreens: Record<ScreenName<"sessionPresentMobile">, Screen> = {
  ...commonScreens,
  CatalogScreen: screen(() => import("../screens/CatalogScreen")),
  ChannelsScreen: screen(() => import("../../chat/screens/ChannelsScreen")),
  ChatScreenMobile: screen(() => import("../../chat/screens/ChatScreenMobile")),
  CollageScreen: screen(() => import("../../programs/photos/CollageScreen")),
  CommunicatorScreen: screen(() => import("../screens/CommunicatorScreen")),
  ContentDialogScreen: screen(() => import("../../programs/content/ContentDialogScreen")),
  DashboardScreenMobile: screen(() => import("../screens/DashboardScreen")),
  DispatchCarouselPage: screen(() => import("../../streams/grid/DispatchCarouselPage")),
  LocalFilesScreen: screen(() => import("../../ui/files/LocalFilesScreen")),
  MobileVideoRoomPage: screen(() => import("../../calls/meetings/MobileVideoRoomPage")),
  PageCardsScreen: screen(() => import("../../pages/cards/PageCardsScreen")),
  PhoneContactsScreen: screen(() => import("../../calls/phone/PhoneContactsScreen")),
  PhoneScreen: screen(() => import("../../calls/phone/PhoneScreen")),
  ProfileWizard: screen(() => import("../../people/wizard/ProfileWizard")),
  ProgramCalendarScreen: screen(() => import("../../programs/calendar/ProgramCalendarScreen")),
  ProgramsScreenMobile: screen(() => import("../../programs/history/ProgramHistory")),
  RosterScreenMobile: screen(() => import("../screens/RosterScreen")),
  StreamScreenMobile: screen(() => import("../../streams/feed/StreamScreen")),
};
