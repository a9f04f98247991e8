import type { EntityPage } from "../../../admin/frame/EntityPage";
import { commonFields, momentInZone } from "../../../admin/pages/commonFields";
import { FieldKind } from "../../../ui/forms/FieldKind";
import FaIcon from "../../../ui/icons/FaIcon";
import { TriggerModel } from "./TriggerModel";

const icons: Partial<Record<string, string>> = {
  schedule: "far fa-history",
  tracker: "far fa-tag",
  user: "far fa-user",
};

export default {
  service: TriggerModel,
  template: { status: "retired" },
  fields: [
    commonFields.name,
    { path: "triggerKind", resource: "admin.module.triggerKind" },
    { path: "triggerId", resource: "admin.module.triggerId" },
    { path: "triggerHandle", resource: "admin.module.triggerHandle", kind: FieldKind.READONLY },
    { path: "behaviorKind", resource: "admin.module.behaviorKind" },
    { path: "behaviorId", resource: "admin.module.behaviorId" },
    { path: "behaviorHandle", resource: "admin.module.behaviorHandle", kind: FieldKind.READONLY },
    commonFields.cron,
    commonFields.timezone,
    { path: "runNext", resource: "admin.module.nextRun", ...momentInZone },
    { path: "runPrior", resource: "admin.module.lastRun", ...momentInZone },
    commonFields.status,
    { path: "environment", resource: "admin.module.environment" },
    commonFields.id,
  ],
  list: {
    adornment: ({ triggerKind }) => <FaIcon icon={icons[String(triggerKind)] ?? "far fa-question-circle"} />,
  },
} satisfies EntityPage;
