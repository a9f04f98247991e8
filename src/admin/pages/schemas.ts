import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { commonFields } from "./commonFields";
import { SchemaAdminService } from "./SchemaAdminService";

export default {
  service: SchemaAdminService,
  fields: [
    commonFields.name,
    { path: "access", resource: "admin.module.access", kind: FieldKind.READONLY, opts: ["private"] },
    {
      path: "entity",
      resource: "admin.module.entity",
      kind: FieldKind.DROPDOWN,
      opts: [
        ["graph:user", "People"],
        ["graph:group", "Groups"],
        ["graph:org", "The organization"],
        ["tracker", "Trackers"],
      ],
      config: {
        help: "No screen shows the data of groups or of the organization. This page doesn't list the schemas of trackers.",
      },
    },
    { path: "revision", resource: "admin.module.revision", kind: FieldKind.READONLY },
    commonFields.status,
    commonFields.id,
  ],
  list: {
    display: "entity",
    // An entity can have several.
    displayFn: ({ name, entity }) => [entity, name].filter(Boolean).join(" - ") || "----",
    filter: ({ entity }) => entity !== "tracker",
  },
  tabs: { source: { path: "text", language: "json" }, builder: "schema", schema: "show" },
} satisfies EntityPage;
