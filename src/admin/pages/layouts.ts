import { LayoutService } from "../../core/entities/LayoutService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { NavigationSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";
import { layoutIcon } from "./layoutIcon";

/** Menus, shortcuts and data have pages of their own. */
const otherKinds = new Set<unknown>(["navigation", "menu", "shortcut", "recipe", "data"]);

export default {
  service: LayoutService,
  title: "Layouts",
  template: { kind: "page" },
  fields: [
    commonFields.name,
    {
      path: "location",
      resource: "admin.module.location",
      kind: FieldKind.DROPDOWN,
      opts: ["web", "mobile", "any"],
      default: "any",
    },
    {
      path: "kind",
      resource: "admin.module.type",
      kind: FieldKind.DROPDOWN,
      opts: ["page", "chart", "form"],
    },
    commonFields.order,
    commonFields.handle,
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  list: { filter: ({ kind }) => !otherKinds.has(kind), adornment: layoutIcon },
  tabs: {
    source: { path: "document", language: "json" },
    canvas: true,
    attachments: true,
    entityType: "layout",
    security: NavigationSecurityBlocks,
    layoutHistory: true,
  },
} satisfies EntityPage;
