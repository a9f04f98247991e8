import type { AdminDataService } from "../../core/server/AdminDataService";
import type { KindPart } from "../../ui/kinds/Kind";
import { lazyPart } from "../../ui/kinds/lazyPart";
import DeleteTab from "../tabs/DeleteTab";
import DisplayTab from "../tabs/DisplayTab";
import EditTab from "../tabs/EditTab";
import type { AdminTabProps } from "./AdminTabProps";
import type { AdminViewOptions } from "./AdminViewOptions";
import type { EntityPage } from "./EntityPage";

export type TabKind = {
  /** Whether a page with these options has the tab; by default the option of the tab's name decides. */
  isShown?: (opts: AdminViewOptions) => boolean;
  /** Id and English text of the label. */
  label: string;
  text: string;
  /** Loads on first use. */
  Part?: KindPart<AdminTabProps>;
};

const isWrittenIn = (language: string) => (opts: AdminViewOptions) => opts.source?.language === language;
const isScript = (opts: AdminViewOptions) => isWrittenIn("lua")(opts) || isWrittenIn("javascript")(opts);

const UserListTab = lazyPart<AdminTabProps>(() => import("../people/lists/UserListTab"));

const kinds = {
  display: { label: "admin.tab.view", text: "View", isShown: () => true, Part: DisplayTab },
  edit: { label: "button.edit", text: "Edit", isShown: () => true, Part: EditTab },
  triggers: {
    label: "admin.tab.triggers",
    text: "Triggers",
    Part: lazyPart(() => import("../../authoring/workflow/triggers/TriggersTab")),
  },
  tracker: {
    label: "admin.tab.tracker",
    text: "Tracker",
    Part: lazyPart(() => import("../tabs/trees/SchemaTableTab")),
  },
  droplets: {
    label: "admin.menu.droplets",
    text: "Droplets",
    Part: lazyPart<AdminTabProps>(() => import("../../pages/droplets/DropletsTab")),
  },
  availability: {
    label: "admin.tab.availability",
    text: "Availability",
    Part: lazyPart(() => import("../../authoring/resources/AvailabilityTab")),
  },
  builder: {
    label: "admin.tab.Builder",
    text: "Builder",
    Part: lazyPart(() => import("../../authoring/builder/BuilderTab")),
  },
  canvas: {
    label: "admin.tab.canvas",
    text: "Canvas",
    Part: lazyPart(() => import("../../authoring/canvas/CanvasTab")),
  },
  builder2: {
    label: "admin.tab.rules",
    text: "Rules",
    Part: lazyPart(() => import("../../authoring/builder/SecondBuilderTab")),
  },
  builder3: {
    label: "admin.tab.config",
    text: "Stream options",
    Part: lazyPart(() => import("../../authoring/builder/ThirdBuilderTab")),
  },
  userList: { label: "admin.tab.user-list", text: "User list", Part: UserListTab },
  tabbedUserList: {
    label: "admin.tab.user-list",
    text: "User list",
    Part: lazyPart(() => import("../people/lists/TabbedUserListTab")),
  },
  managerList: { label: "admin.tab.staff", text: "Staff", Part: UserListTab },
  cohort: {
    label: "admin.tab.cohorts",
    text: "Cohorts",
    Part: lazyPart(() => import("../../authoring/programs/boards/CohortListTab")),
  },
  cohortStaff: {
    label: "admin.tab.staff",
    text: "Staff",
    Part: lazyPart(() => import("../../authoring/programs/boards/CohortStaffTab")),
  },
  cohortState: {
    label: "admin.tab.states",
    text: "States",
    Part: lazyPart(() => import("../../authoring/programs/boards/CohortStateTab")),
  },
  cluster: {
    label: "admin.tab.schedule",
    text: "Schedule",
    Part: lazyPart(() => import("../../authoring/workflow/schedules/ClusterTab")),
  },
  trackerAdd: {
    label: "admin.tab.tracker",
    text: "Tracker",
    Part: lazyPart(() => import("../../authoring/workflow/schedules/TrackerTab")),
  },
  json: {
    label: "admin.tab.configure",
    text: "Configure",
    isShown: isWrittenIn("json"),
    Part: lazyPart(() => import("../tabs/source/JsonSourceTab")),
  },
  schema: {
    label: "admin.tab.preview",
    text: "Preview",
    isShown: ({ schema }) => schema === "show",
    Part: lazyPart(() => import("../tabs/trees/SchemaFrameTab")),
  },
  console: {
    label: "admin.tab.scripting",
    text: "Scripting",
    isShown: isScript,
    Part: lazyPart(() => import("../tabs/source/ScriptConsoleTab")),
  },
  scriptHistory: {
    label: "admin.tab.history",
    text: "History",
    isShown: isScript,
    Part: lazyPart(() => import("../tabs/source/ScriptHistoryTab")),
  },
  dashboard: {
    label: "admin.tab.dashboard",
    text: "Dashboard",
    Part: lazyPart(() => import("../../authoring/programs/dashboard/ProgramDashboardTab")),
  },
  tree: {
    label: "admin.tab.details",
    text: "Details",
    Part: lazyPart(() => import("../tabs/trees/TreeJsonTab")),
  },
  tree2: {
    label: "admin.tab.details",
    text: "Details",
    Part: lazyPart(() => import("../tabs/trees/KeyTreeTab")),
  },
  subquery: {
    label: "admin.tab.list",
    text: "List",
    Part: lazyPart(() => import("../tabs/lists/FlatSubListTab")),
  },
  subquery2: {
    label: "admin.tab.list",
    text: "List",
    Part: lazyPart(() => import("../tabs/lists/SecondSubListTab")),
  },
  stats: { label: "admin.tab.stats", text: "Stats", Part: lazyPart(() => import("../tabs/StatsTab")) },
  content: {
    label: "admin.tab.content",
    text: "Content",
    Part: lazyPart(() => import("../../authoring/wiki/WikiTab")),
  },
  preview: {
    label: "admin.tab.preview",
    text: "Preview",
    isShown: ({ content }) => Boolean(content),
    Part: lazyPart(() => import("../../authoring/wiki/WikiPreviewTab")),
  },
  chat: {
    label: "admin.tab.chat",
    text: "Chat",
    Part: lazyPart(() => import("../channels/ChatTab")),
  },
  attachments: {
    label: "admin.tab.attachments",
    text: "Attachments",
    Part: lazyPart(() => import("../tabs/attachments/AttachmentsTab")),
  },
  security: {
    label: "admin.tab.security",
    text: "Security",
    Part: lazyPart(() => import("../security/SecurityTab")),
  },
  layoutHistory: {
    label: "admin.tab.history",
    text: "History",
    Part: lazyPart(() => import("../tabs/source/LayoutHistoryTab")),
  },
  delete: { label: "button.delete", text: "Delete", isShown: () => true, Part: DeleteTab },
} satisfies Record<string, TabKind>;

type AdminViewKind = keyof typeof kinds;

/** The kinds of tabs by their options, in the order of the tab bar. A kind without a part isn't offered. */
const tabKinds: Readonly<Record<AdminViewKind, TabKind>> = kinds;

/** The tabs of a page by name. */
export function offeredTabs(page: EntityPage, model: AdminDataService): Readonly<Record<string, TabKind>> {
  const { tabs = {}, ownTabs, single } = page;
  if (ownTabs) return ownTabs;
  const isPossible: Partial<Record<AdminViewKind, boolean>> = {
    edit: Boolean(model.updateString),
    delete: !single && Boolean(model.deleteString),
  };
  const offered = (Object.keys(tabKinds) as AdminViewKind[]).filter((kind) => {
    const { Part, isShown } = tabKinds[kind];
    const isAsked = isShown ? isShown(tabs) : Boolean((tabs as Record<string, unknown>)[kind]);
    return Part && isAsked && isPossible[kind] !== false;
  });
  return Object.fromEntries(offered.map((kind) => [kind, tabKinds[kind]]));
}
