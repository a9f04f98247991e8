import { SwimlaneService } from "../../core/entities/SwimlaneService";
import { FieldKind } from "../../ui/forms/FieldKind";
import FaIcon from "../../ui/icons/FaIcon";
import type { EntityPage } from "../frame/EntityPage";
import { isJustMade } from "../frame/handles";
import { SwimlaneSecurityBlocks } from "../security/securityBlocks";
import { commonFields } from "./commonFields";

export default {
  service: SwimlaneService,
  template: { status: "active" },
  needsHandle: (swimlane, { name }) => Boolean(name) && isJustMade(swimlane),
  fields: [
    commonFields.name,
    { path: "displayName", resource: "admin.module.displayName" },
    commonFields.icon,
    { path: "color", resource: "admin.module.color", kind: FieldKind.COLOR },
    commonFields.handle,
    {
      path: "share",
      resource: "admin.module.share",
      kind: FieldKind.DROPDOWN,
      opts: [SwimlaneService.sharePrivate, SwimlaneService.sharePublic],
      default: SwimlaneService.sharePrivate,
    },
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  list: {
    adornment: ({ share }) => share === SwimlaneService.sharePublic && <FaIcon icon="fa fa-share-alt" />,
  },
  tabs: { security: SwimlaneSecurityBlocks },
} satisfies EntityPage;
