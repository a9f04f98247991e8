import { LayoutService } from "../../core/entities/LayoutService";
import FaIcon from "../../ui/icons/FaIcon";
import type { EntityPage } from "../frame/EntityPage";
import { LayoutSecurityBlocks } from "../security/securityBlocks";
import layouts from "./layouts";

export default {
  service: LayoutService,
  title: "Forms",
  template: { kind: "assistant", status: "active" },
  fields: layouts.fields.map((field) => (field.path === "kind" ? { ...field, opts: ["form"] } : field)),
  list: {
    filter: ({ kind }) => kind === "assistant",
    adornment: () => <FaIcon icon="fal fa-user-headset" />,
  },
  tabs: {
    source: { path: "document", language: "json" },
    builder: "layout",
    security: LayoutSecurityBlocks,
    layoutHistory: true,
  },
} satisfies EntityPage;
