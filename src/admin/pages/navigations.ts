import { LayoutService } from "../../core/entities/LayoutService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { NavigationSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";
import { layoutIcon } from "./layoutIcon";

const navigationKinds = new Set<unknown>(["navigation", "menu", "shortcut", "recipe"]);

export default {
  service: LayoutService,
  template: { kind: "menu" },
  fields: [
    commonFields.name,
    {
      path: "location",
      resource: "admin.module.location",
      kind: FieldKind.DROPDOWN,
      opts: ["web", "mobile"],
    },
    {
      path: "kind",
      resource: "admin.module.type",
      kind: FieldKind.DROPDOWN,
      opts: ["menu", "shortcut"],
    },
    {
      ...commonFields.order,
      config: {
        isWhole: true,
        help: "Members see one menu: of those that their groups may use, the one with the lowest number.",
      },
    },
    commonFields.handle,
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  list: { filter: ({ kind }) => navigationKinds.has(kind), adornment: layoutIcon },
  tabs: {
    source: { path: "document", language: "json" },
    builder: ({ kind }) => (kind === "menu" ? "nav" : kind === "shortcut" ? "shortcut" : undefined),
    security: NavigationSecurityBlocks,
    layoutHistory: true,
  },
} satisfies EntityPage;
