import { FieldKind } from "../../ui/forms/FieldKind";
import type { AdminFieldRow } from "../frame/EntityPage";
import { icon } from "../frame/icon";

/** Of a field whose number the platform takes only whole. */
export const wholeNumber = { kind: FieldKind.NUMERIC, config: { isWhole: true } } as const;

/** What most kinds of records have, named and edited alike on every page. */
export const commonFields = {
  name: { path: "name", resource: "admin.module.name" },
  handle: { path: "handle", resource: "admin.module.handle", kind: FieldKind.HANDLE },
  icon: icon("icon", { resource: "admin.module.icon" }),
  description: { path: "description", resource: "admin.module.description", kind: FieldKind.BLOCK },
  order: { path: "order", resource: "admin.module.priority", ...wholeNumber },
  status: { path: "status", resource: "admin.module.status", kind: FieldKind.STATUS },
  cron: { path: "cron", resource: "admin.module.cron", kind: FieldKind.CRON },
  timezone: { path: "timezone", resource: "admin.module.timezone", kind: FieldKind.TIMEZONE },
  id: { path: "id", resource: "admin.module.id", kind: FieldKind.READONLY },
  created: { path: "createdAt", resource: "admin.module.created", kind: FieldKind.DATE_READONLY },
  updated: { path: "updatedAt", resource: "admin.module.updated", kind: FieldKind.DATE_READONLY },
} satisfies Record<string, AdminFieldRow>;

/** Of a field that says when something runs: on the clock by which its schedule goes. */
export const momentInZone = { kind: FieldKind.DATE_READONLY, config: { zone: "timezone" } } as const;
