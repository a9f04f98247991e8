import { TrackerAdminModel } from "../../core/entities/TrackerAdminModel";
import { securityDefaults } from "../../dispatch/trackers/TrackerOptions";
import { FieldKind } from "../../ui/forms/FieldKind";
import FaIcon from "../../ui/icons/FaIcon";
import { IconColorTable } from "../../ui/icons/IconColorTable";
import type { EntityPage } from "../frame/EntityPage";
import { TrackerSecurity } from "../security/securityBlocks";
import { commonFields } from "./commonFields";

export default {
  service: TrackerAdminModel,
  needsHandle: (_tracker, { name }) => Boolean(name),
  fields: [
    commonFields.name,
    {
      path: "schemaText",
      title: "Who reads the entries at first?",
      kind: FieldKind.DOCUMENT_CHOICE,
      opts: [
        ["private", "The person and their coaches"],
        [securityDefaults.setting, "Everybody in the organisation"],
        ["public", "Everybody"],
        ["admin", "Admins only"],
      ],
      config: { within: "$options.security.setting", unset: securityDefaults.setting },
    },
    { path: "displayName", resource: "admin.module.displayName" },
    commonFields.description,
    commonFields.icon,
    { path: "color", resource: "admin.module.color", kind: FieldKind.COLOR },
    {
      path: "displayFormat",
      resource: "admin.module.displayFormat",
      kind: FieldKind.FIELD,
      config: { help: "{values.distance} km" },
    },
    { path: "displayExpression", resource: "admin.module.expression", kind: FieldKind.CODE },
    {
      ...commonFields.handle,
      config: {
        help: "Shortcuts, pages, queries and others find the tracker by its handle. If you change it, change it there, too.",
      },
    },
    { path: "handleGroup", resource: "admin.module.group", kind: FieldKind.HANDLE },
    { path: "notificationIcon", resource: "admin.module.notificationIcon", kind: FieldKind.FIELD },
    { path: "notificationTemplate", resource: "admin.module.notificationTemplate", kind: FieldKind.FIELD },
    {
      path: "share",
      resource: "admin.module.share",
      kind: FieldKind.DROPDOWN,
      opts: ["private", "public"],
      default: "private",
    },
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  list: {
    adornment: ({ icon }) => {
      const iconClass = IconColorTable.iconClass(icon as string | null);
      return iconClass && <FaIcon icon={iconClass} />;
    },
  },
  tabs: {
    source: { path: "schemaText", language: "json", default: "{}" },
    builder: "tracker",
    source3: { path: "config", language: "json", default: "{}" },
    builder3: "trackerStreamOptions",
    security: TrackerSecurity,
  },
} satisfies EntityPage;
