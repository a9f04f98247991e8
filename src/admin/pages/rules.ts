import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { commonFields } from "./commonFields";
import { lostSteps } from "./lostSteps";
import { RuleModel } from "./RuleModel";

export default {
  service: RuleModel,
  title: "Rules",
  template: { status: "active" },
  fields: [
    commonFields.name,
    {
      path: "triggerAction",
      resource: "admin.module.triggerAction",
      kind: FieldKind.DROPDOWN,
      opts: ["none", "tracker"],
      default: "none",
      config: {
        help: "With “tracker”, each entry of the tracker below starts it. With “none”, nothing does.",
      },
    },
    { path: "triggerMatch", resource: "admin.module.triggerMatch", kind: FieldKind.TRACKERS },
    commonFields.status,
    commonFields.id,
  ],
  doubt: ({ body }) => lostSteps(body),
  tabs: {
    source: { path: "body", language: "json" },
    builder: "workflow",
    triggers: { behaviorKind: "workflow" },
  },
} satisfies EntityPage;
