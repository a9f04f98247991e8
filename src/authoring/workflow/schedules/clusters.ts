import type { EntityPage } from "../../../admin/frame/EntityPage";
import { commonFields } from "../../../admin/pages/commonFields";
import { DispatchClusterAdminModel } from "../../../programs/schedules/DispatchClusterAdminModel";
import { FieldKind } from "../../../ui/forms/FieldKind";

export default {
  service: DispatchClusterAdminModel,
  title: "Content",
  template: { status: "retired" },
  fields: [
    commonFields.name,
    commonFields.status,
    { path: "tz", resource: "admin.module.timezone", kind: FieldKind.READONLY },
    { path: "swimlaneName", resource: "admin.module.swimlane", kind: FieldKind.READONLY },
    { path: "userName", resource: "admin.module.user", kind: FieldKind.READONLY },
    { path: "trackerName", resource: "admin.module.tracker", kind: FieldKind.READONLY },
    commonFields.id,
  ],
  tabs: { cluster: true, trackerAdd: true },
} satisfies EntityPage;
