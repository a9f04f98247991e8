import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { commonFields } from "./commonFields";
import { ResourceService } from "./ResourceService";

export default {
  service: ResourceService,
  template: { status: "active" },
  fields: [
    commonFields.name,
    commonFields.description,
    {
      path: "query",
      resource: "admin.module.query",
      kind: FieldKind.CODE,
      config: { help: "Who can be booked, for example: given groups [coaches]" },
    },
    commonFields.handle,
    { path: "tracker", resource: "admin.module.tracker", kind: FieldKind.TRACKERS },
    {
      path: "algorithm",
      resource: "admin.module.algorithm",
      kind: FieldKind.DROPDOWN,
      opts: ["manual", "roundrobin"],
      default: "roundrobin",
    },
    commonFields.status,
    commonFields.id,
  ],
  tabs: { availability: true },
} satisfies EntityPage;
