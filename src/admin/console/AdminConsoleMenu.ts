import type { KindPart } from "../../ui/kinds/Kind";
import type { EntityPage } from "../frame/EntityPage";

/** A page of the console. `label` ends the id of its text, which begins with "admin.menu."; `target` its address. */
export type AdminMenuEntry = {
  label: string;
  target: string;
  icon: string;
  /** Reached by its address only. */
  beta?: true;
  /** A list of records with tabs, described by data. */
  page?: () => Promise<{ default: EntityPage }>;
  /** A page with a screen of its own. */
  Screen?: KindPart<object>;
};

export type AdminMenuGroup = { name: string; submodule: readonly AdminMenuEntry[] };

/** All pages of the console. Their code loads on first use. */
export const AdminConsoleMenu: readonly AdminMenuGroup[] = [
  {
    name: "management",
    submodule: [
      { label: "home", target: "home", icon: "fas fa-home" },
      { label: "dashboard", target: "dashboard", icon: "fas fa-user-chart" },
      { label: "this-org", target: "org", icon: "ss-standard ss-warehouse" },
      { label: "child-orgs", target: "orgs", icon: "fas fa-warehouse-alt" },
      { label: "users", target: "users", icon: "ss-pika ss-user" },
      { label: "add-users", target: "addusers", icon: "ss-pika ss-adduser" },
      { label: "groups", target: "groups", icon: "ss-pika ss-users" },
      { label: "swimlanes", target: "swimlanes", icon: "ss-standard ss-calendar" },
      { label: "adhoc-channels", target: "adhocChannels", icon: "fas fa-comment-alt-edit" },
      { label: "org-channels", target: "systemChannels", icon: "fas fa-comment-alt" },
      { label: "group-channels", target: "groupChannels", icon: "far fa-comment-alt" },
      { label: "managed-channels", target: "managedChannels", icon: "fad fa-comment-alt" },
      { label: "resources", target: "resources", icon: "fas fa-calendar-day" },
      { label: "video-rooms-α", target: "video", icon: "fas fa-camera-home" },
      { label: "invite-codes", target: "invites", icon: "ss-standard ss-compose" },
      { label: "security", target: "security2", icon: "ss-pika ss-lock" },
      { label: "notifications", target: "notifications", icon: "ss-standard ss-info" },
      { label: "iCalendar", target: "ical", icon: "fas fa-calendar" },
    ],
  },
  {
    name: "query",
    submodule: [
      { label: "data-query", target: "dataService", icon: "fad fa-database" },
      { label: "user-query", target: "userService", icon: "fad fa-users" },
      { label: "statistics", target: "statsService", icon: "fad fa-chart-bar" },
      { label: "program-query", target: "programService", icon: "fad fa-users-class" },
    ],
  },
  {
    name: "data",
    submodule: [
      { label: "programs", target: "program", icon: "fas fa-users-class" },
      { label: "program-tickets", target: "programTicket", icon: "fas fa-ticket" },
      { label: "wiki", target: "pages", icon: "fas fa-chalkboard" },
      { label: "integrations", target: "integrations", icon: "ss-standard ss-link", beta: true },
      { label: "files", target: "files", icon: "far fa-folders", beta: true },
      { label: "schedules", target: "clusters", icon: "fas fa-calendar-edit" },
      { label: "droplets", target: "droplets", icon: "fas fa-tint" },
      { label: "import", target: "import", icon: "fas fa-cloud-upload", beta: true },
    ],
  },
  {
    name: "program design",
    submodule: [
      { label: "designer", target: "programKind", icon: "fas fa-chalkboard-teacher" },
      { label: "content", target: "dataLayout", icon: "fad fa-folder-tree" },
    ],
  },
  {
    name: "design",
    submodule: [
      { label: "trackers", target: "trackers", icon: "ss-standard ss-tag" },
      { label: "user-labels", target: "labels", icon: "ss-standard ss-bookmark" },
      { label: "dispatch-labels", target: "dispatchLabels", icon: "ss-standard ss-bookmark" },
      { label: "schema", target: "schemas", icon: "ss-standard ss-file" },
      { label: "workflow", target: "rules", icon: "fa fa-code-merge" },
      { label: "navigation", target: "navigations", icon: "ss-standard ss-rows" },
      { label: "condition-tester", target: "conditions", icon: "fa fa-lambda" },
      { label: "layout", target: "layouts", icon: "fas fa-window-restore" },
      { label: "assistant", target: "assistant", icon: "fas fa-user-headset", beta: true },
      { label: "qr-codes", target: "barcodes", icon: "fa fa-qrcode", beta: true },
      { label: "scripts", target: "scripts", icon: "fa fa-code" },
      { label: "scheduled-tasks", target: "jobs", icon: "ss-pika ss-clock" },
      { label: "triggers", target: "triggers", icon: "ss-pika ss-clock", beta: true },
      { label: "api-keys", target: "api", icon: "fas fa-key" },
      { label: "pending", target: "pending", icon: "ss-standard ss-info" },
    ],
  },
];
