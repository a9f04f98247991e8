/*
 * Describes the admin page of a person as plain data: the service behind it, its fields and its
 * own tabs. Viewing and editing are imported together with this module. The other tabs go through
 * lazyPart with a dynamic import, so their code can be loaded separately. The role field takes its
 * choices from the values of Role, so a role added there is offered here too.
 */
import { Role } from "../../../core/support/records/Role";
import { AdminUserService } from "../../../people/users/AdminUserService";
import { FieldKind } from "../../../ui/forms/FieldKind";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import type { EntityPage } from "../../frame/EntityPage";
import type { TabKind } from "../../frame/tabKinds";
import EditTab from "../../tabs/EditTab";
import UserProfileTab from "./UserProfileTab";

/**
 * Each tab has a message id, an English text and the part to draw. The satisfies clause checks
 * every entry against TabKind but keeps the exact keys, which a Record annotation would widen to
 * any string. Importing one of the lazy parts statically in this module would undo its separate
 * loading.
 */
const UserAdminTabs = {
  display: { label: "admin.tab.view", text: "View", Part: UserProfileTab },
  edit: { label: "admin.tab.edit", text: "Edit", Part: EditTab },
  location: {
    label: "admin.module.location",
    text: "Location",
    Part: lazyPart(() => import("./UserLocationTab")),
  },
  activity: {
    label: "admin.tab.activity&data",
    text: "Activity & Data",
    Part: lazyPart(() => import("../activity/UserActivityTabs")),
  },
  programs: {
    label: "admin.menu.programs",
    text: "Programs",
    Part: lazyPart(() => import("../activity/UserProgramsTab")),
  },
  devices: {
    label: "admin.tab.devices",
    text: "Devices",
    Part: lazyPart(() => import("./UserDevicesTab")),
  },
  groups: { label: "admin.menu.groups", text: "Groups", Part: lazyPart(() => import("./UserGroupsTab")) },
  labels: { label: "admin.tab.labels", text: "Labels", Part: lazyPart(() => import("./UserLabelsTab")) },
} satisfies Record<string, TabKind>;

/** What admins see and change of a person. */
export const userPage: EntityPage = {
  service: AdminUserService,
  fields: [
    { path: "name", resource: "search.filter.name", kind: FieldKind.READONLY },
    { path: "status", resource: "admin.module.status", kind: FieldKind.STATUS },
    { path: "externalId", resource: "admin.externalId", kind: FieldKind.FIELD },
    { path: "externalStatus", resource: "admin.user.orgStatus", kind: FieldKind.FIELD },
    { path: "role", resource: "admin.user.role", kind: FieldKind.DROPDOWN, opts: Object.values(Role) },
    { path: "title", resource: "admin.form.title", kind: FieldKind.FIELD },
    { path: "id", resource: "admin.user.id", kind: FieldKind.READONLY },
  ],
  ownTabs: UserAdminTabs,
};
