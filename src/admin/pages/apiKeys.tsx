import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "../frame/EntityPage";
import { ApiKeyModel } from "./ApiKeyModel";
import { commonFields } from "./commonFields";

export default {
  service: ApiKeyModel,
  title: "Api Keys",
  fields: [
    { path: "apiKey", resource: "admin.module.apiKey", kind: FieldKind.READONLY },
    {
      path: "apiSecret",
      resource: "admin.module.apiSecret",
      kind: FieldKind.READONLY,
      config: { isSecret: true },
    },
    commonFields.id,
    commonFields.status,
    { path: "createdAt", resource: "admin.module.createdAt", kind: FieldKind.DATE_READONLY },
  ],
  // Keys have no names, and their places change when one is deleted.
  list: {
    displayFn: (_, position) => `Key ${position + 1}`,
    adornment: ({ apiKey }) => <small className="text-muted">{String(apiKey ?? "").slice(0, 8)}</small>,
  },
} satisfies EntityPage;
