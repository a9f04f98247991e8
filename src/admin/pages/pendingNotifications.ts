import { dayjs } from "../../core/support/dates/dates";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { commonFields } from "./commonFields";
import { PendingNotificationService } from "./PendingNotificationService";

const day = (date: unknown) => dayjs(String(date)).format("DD-MMM");

export default {
  service: PendingNotificationService,
  title: "Notifications",
  fields: [
    { path: "entity", resource: "admin.module.entity" },
    { path: "entityId", resource: "admin.module.entityId" },
    { path: "eventDate", resource: "admin.module.eventDate", kind: FieldKind.DATE_READONLY },
    commonFields.created,
    { path: "metaData", resource: "admin.module.metaData", kind: FieldKind.JSON_TEXT },
    commonFields.id,
  ],
  list: {
    displayFn: ({ createdAt, eventDate }) => `Created ${day(createdAt)}, for ${day(eventDate)}`,
    status: "active",
  },
} satisfies EntityPage;
