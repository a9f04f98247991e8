import { LayoutService } from "../../core/entities/LayoutService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { commonFields } from "./commonFields";
import { layoutIcon } from "./layoutIcon";

export default {
  service: LayoutService,
  title: "Barcode",
  template: { kind: "barcode" },
  fields: [
    commonFields.name,
    {
      path: "location",
      resource: "admin.module.location",
      kind: FieldKind.DROPDOWN,
      opts: ["card", "team", "system", "web", "mobile", "post"],
    },
    {
      path: "kind",
      resource: "admin.module.type",
      kind: FieldKind.DROPDOWN,
      opts: ["page", "navigation", "recipe", "data", "config"],
    },
    commonFields.order,
    commonFields.status,
    commonFields.id,
  ],
  list: { filter: ({ kind }) => kind === "barcode", adornment: layoutIcon },
} satisfies EntityPage;
