import { ScriptService } from "../../core/entities/ScriptService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { ScriptSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";

const triggers = {
  manual: "No trigger",
  trackerId: "Tracker id",
  trackerHandle: "Tracker handle",
  webHook: "Web hook",
  userCreate: "User added to org",
  paymentCreate: "Payment (in-app or Stripe)",
  participant: "Participant added or removed",
  label: "Label applied or removed",
  group: "Group modify",
};

export default {
  title: "Scripts",
  service: ScriptService,
  template: { status: "active", kind: "lua" },
  fields: [
    commonFields.name,
    {
      path: "trigger",
      resource: "admin.module.triggerAction",
      kind: FieldKind.MAP,
      opts: triggers,
      default: "manual",
    },
    { path: "expression", resource: "admin.module.expression" },
    commonFields.handle,
    { path: "kind", resource: "admin.module.type", kind: FieldKind.DROPDOWN, opts: ["lua"] },
    commonFields.status,
    commonFields.id,
  ],
  tabs: {
    source: { path: "body", language: "lua", mode: "safe", level: "info" },
    security: ScriptSecurityBlocks,
  },
} satisfies EntityPage;
