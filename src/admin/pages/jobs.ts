import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { commonFields, momentInZone } from "./commonFields";
import { ScheduledTaskService } from "./ScheduledTaskService";

export default {
  service: ScheduledTaskService,
  fields: [
    commonFields.name,
    commonFields.timezone,
    commonFields.cron,
    { path: "triggerUid", resource: "admin.module.triggerUid", kind: FieldKind.LIST_SCRIPT },
    { path: "next", resource: "admin.module.nextRun", ...momentInZone },
    { path: "lastRun", resource: "admin.module.lastRun", ...momentInZone },
    { path: "lastStatus", resource: "admin.module.lastStatus", kind: FieldKind.READONLY },
    commonFields.status,
    commonFields.id,
    { path: "options", resource: "admin.module.options", kind: FieldKind.CODE },
  ],
} satisfies EntityPage;
