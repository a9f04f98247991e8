import { FieldKind } from "../../ui/forms/FieldKind";
import type { AdminFieldRow } from "../frame/EntityPage";
import { commonFields } from "../pages/commonFields";

const looks: readonly AdminFieldRow[] = [
  commonFields.name,
  { path: "color", resource: "admin.module.color", kind: FieldKind.COLOR },
  commonFields.icon,
  commonFields.handle,
  commonFields.status,
];

const write: AdminFieldRow = {
  path: "writePermission",
  title: "Write",
  kind: FieldKind.MAP,
  opts: { everyone: "Everyone can edit", system: "Only admins can edit" },
  default: "everyone",
};

const dates = [commonFields.id, commonFields.created, commonFields.updated];

export const groupChannelFields: readonly AdminFieldRow[] = [
  ...looks,
  { path: "kind", resource: "admin.module.type", kind: FieldKind.READONLY },
  write,
  ...dates,
];

/** Of channels whose people are chosen one by one. */
export const openChannelFields: readonly AdminFieldRow[] = [
  ...looks,
  {
    path: "kind",
    resource: "admin.module.type",
    kind: FieldKind.MAP,
    opts: { "ad-hoc": "User created", org: "Org channel" },
  },
  {
    path: "editPermission",
    title: "Edit",
    kind: FieldKind.MAP,
    opts: {
      everyone: "Everyone can edit",
      self: "Only creator can edit",
      system: "Only admins can edit",
    },
    default: "everyone",
  },
  write,
  ...dates,
];
