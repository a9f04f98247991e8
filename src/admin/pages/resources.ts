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
    { path: "query", resource: "admin.module.query", kind: FieldKind.CODE },
    commonFields.handle,
    {
      path: "tracker",
      resource: "admin.module.tracker",
      kind: FieldKind.TRACKERS,
      config: {
        help: "An appointment takes the tracker that the page’s booking cell or the workflow’s step names.",
      },
    },
    {
      path: "algorithm",
      resource: "admin.module.algorithm",
      kind: FieldKind.DROPDOWN,
      opts: ["manual", "roundrobin"],
      default: "roundrobin",
      config: { help: "Members meet whomever the booking cell names." },
    },
    commonFields.status,
    commonFields.id,
  ],
  tabs: { availability: true },
} satisfies EntityPage;
