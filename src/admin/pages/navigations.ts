import { LayoutService } from "../../core/entities/LayoutService";
import { navigationSlot } from "../../core/server/navigationSlot";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { AdminEntity } from "../frame/AdminEntity";
import type { EntityPage } from "../frame/EntityPage";
import { NavigationSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";
import { layoutIcon } from "./layoutIcon";

const navigationKinds = new Set<unknown>(["navigation", "menu", "shortcut", "recipe"]);

/** A menu takes the place of the client's own tabs, so it begins with them: its first entry takes none from anybody. */
function firstMenu({ kind }: AdminEntity): string | undefined {
  if (kind !== "menu") return undefined;
  const { web, mobile } = navigationSlot.value.defaultMenus;
  // It starts on a tab: the logo would still lead to a target once another tab is chosen.
  return JSON.stringify({ ...web, options: mobile.options });
}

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
    source: { path: "document", language: "json", default: firstMenu },
    builder: ({ kind }) => (kind === "menu" ? "nav" : kind === "shortcut" ? "shortcut" : undefined),
    security: NavigationSecurityBlocks,
    layoutHistory: true,
  },
} satisfies EntityPage;
