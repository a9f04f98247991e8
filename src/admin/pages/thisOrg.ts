import { OrgService } from "../../core/entities/OrgService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { loadOrgCounters, orgCounters } from "../orgs/orgCounters";

const orgColors = ["primary", "secondary"];

export default {
  service: OrgService,
  single: true,
  fields: [
    { path: "name", resource: "admin.module.name" },
    {
      path: "displayName",
      resource: "admin.module.mobileHeader",
      config: { help: "The name in the top bar, also on the web. Its color is the “Mobile Header color”." },
    },
    { path: "parentId", resource: "admin.module.parent" },
    { path: "primaryColor", resource: "admin.module.primaryColor", kind: FieldKind.COLOR },
    { path: "secondaryColor", resource: "admin.module.secondaryColor", kind: FieldKind.COLOR },
    { path: "actionColor", resource: "admin.module.actionColor", kind: FieldKind.DROPDOWN, opts: orgColors },
    { path: "headerColor", resource: "admin.module.headerColor", kind: FieldKind.COLOR },
    { path: "navColor", resource: "admin.module.navColor", kind: FieldKind.COLOR },
    {
      path: "imageColor",
      resource: "admin.module.imageColor",
      kind: FieldKind.DROPDOWN,
      opts: ["white", "dark", "color"],
      default: "white",
    },
    {
      path: "fontColor",
      resource: "admin.module.fontColor",
      kind: FieldKind.DROPDOWN,
      opts: orgColors,
      default: "primary",
    },
    { path: "id", resource: "admin.module.id", kind: FieldKind.READONLY },
  ],
  tabs: {
    source: { path: "options", language: "json", default: "{}" },
    builder: "orgSettings",
    stats: { load: loadOrgCounters, map: orgCounters },
  },
} satisfies EntityPage;
