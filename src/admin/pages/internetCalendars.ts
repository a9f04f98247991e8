import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { commonFields } from "./commonFields";
import { ExportModel } from "./ExportModel";

export default {
  service: ExportModel,
  title: "Internet Calendar",
  template: { kind: "calendar", status: "active" },
  fields: [
    commonFields.name,
    { path: "displayName", resource: "admin.module.displayName", kind: FieldKind.CODE },
    { path: "subject", resource: "admin.module.subject", kind: FieldKind.CODE },
    { path: "locationPath", resource: "admin.module.location", kind: FieldKind.CODE },
    { path: "url", resource: "admin.module.url", kind: FieldKind.URL },
    {
      path: "query",
      resource: "admin.module.query",
      kind: FieldKind.CODE,
      config: {
        help: "Whoever has the calendar’s address can read all that this finds. For example: all swimlanes from today to +60 days",
      },
    },
    commonFields.id,
    commonFields.status,
  ],
} satisfies EntityPage;
