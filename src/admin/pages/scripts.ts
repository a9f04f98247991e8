import { ScriptKind } from "../../core/entities/ScriptKind";
import { ScriptService } from "../../core/entities/ScriptService";
import { ScriptTrigger } from "../../core/entities/ScriptTrigger";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { ScriptSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";

const triggers = {
  [ScriptTrigger.Manual]: "No trigger",
  [ScriptTrigger.TrackerId]: "Tracker id",
  [ScriptTrigger.TrackerHandle]: "Tracker handle",
  [ScriptTrigger.Webhook]: "Web hook",
  [ScriptTrigger.UserCreate]: "User added to org",
  [ScriptTrigger.PaymentCreate]: "Payment (in-app or Stripe)",
  [ScriptTrigger.Participant]: "Participant added or removed",
  [ScriptTrigger.Label]: "Label applied or removed",
  [ScriptTrigger.Group]: "Group modify",
};

export default {
  service: ScriptService,
  template: { status: "active", kind: ScriptKind.Lua },
  fields: [
    commonFields.name,
    {
      path: "trigger",
      resource: "admin.module.triggerAction",
      kind: FieldKind.MAP,
      opts: triggers,
      default: ScriptTrigger.Manual,
    },
    { path: "expression", resource: "admin.module.expression" },
    commonFields.handle,
    { path: "kind", resource: "admin.module.type", kind: FieldKind.DROPDOWN, opts: [ScriptKind.Lua] },
    commonFields.status,
    commonFields.id,
  ],
  tabs: {
    source: { path: "body", language: "lua", mode: "safe", level: "info" },
    security: ScriptSecurityBlocks,
  },
} satisfies EntityPage;
