import type { EntityPage } from "../../../admin/frame/EntityPage";
import { commonFields } from "../../../admin/pages/commonFields";
import { DropletSecurityBlocks } from "../../../admin/security/securityBlocks";
import { DropletModel } from "./DropletModel";

export default {
  service: DropletModel,
  fields: [
    commonFields.name,
    commonFields.description,
    commonFields.handle,
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  tabs: { droplets: true, security: DropletSecurityBlocks },
} satisfies EntityPage;
