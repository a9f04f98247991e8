import { FieldKind } from "../../ui/forms/FieldKind";
import type { AdminFieldRow } from "../frame/EntityPage";
import { iconChoices } from "../frame/iconChoices";

/** What most kinds of records have, named and edited alike on every page. */
export const commonFields = {
  name: { path: "name", resource: "admin.module.name" },
  handle: { path: "handle", resource: "admin.module.handle", kind: FieldKind.HANDLE },
  icon: {
    path: "icon",
    resource: "admin.module.icon",
    kind: FieldKind.ICON,
    opts: [["", "None"], ...iconChoices],
  },
  description: { path: "description", resource: "admin.module.description", kind: FieldKind.BLOCK },
  order: { path: "order", resource: "admin.module.priority", kind: FieldKind.NUMERIC },
  status: { path: "status", resource: "admin.module.status", kind: FieldKind.STATUS },
  id: { path: "id", resource: "admin.module.id", kind: FieldKind.READONLY },
  created: { path: "createdAt", resource: "admin.module.created", kind: FieldKind.DATE_READONLY },
  updated: { path: "updatedAt", resource: "admin.module.updated", kind: FieldKind.DATE_READONLY },
} satisfies Record<string, AdminFieldRow>;

/** Of a field that says when something runs: on the clock by which its schedule goes. */
export const momentInZone = { kind: FieldKind.DATE_READONLY, config: { zone: "timezone" } } as const;
