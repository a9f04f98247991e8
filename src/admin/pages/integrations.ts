import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { commonFields } from "./commonFields";
import { IntegrationService } from "./IntegrationService";

export default {
  service: IntegrationService,
  fields: [
    { path: "action", title: "Action" },
    { path: "configuration", title: "Configuration", kind: FieldKind.CODE },
    // The server alone switches an integration on and off.
    { ...commonFields.status, kind: FieldKind.READONLY },
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  list: { display: "action" },
} satisfies EntityPage;
