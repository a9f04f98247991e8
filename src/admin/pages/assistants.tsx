import { LayoutService } from "../../core/entities/LayoutService";
import FaIcon from "../../ui/icons/FaIcon";
import type { EntityPage } from "../frame/EntityPage";
import { LayoutSecurityBlocks } from "../security/securityBlocks";
import layouts from "./layouts";

/** As a form, a story would be gone for members. */
const unlessStory = { left: "kind", op: "not", right: "data" };

export default {
  service: LayoutService,
  template: { kind: "assistant", status: "active" },
  // Members are offered stories, and find these by their classification.
  firstChanges: { kind: "data", builder: "assistant", classification: "assistant" },
  fields: layouts.fields.map((field) =>
    field.path === "kind" ? { ...field, opts: ["form"], conditional: unlessStory } : field,
  ),
  list: {
    filter: ({ kind, classification }) => kind === "assistant" || classification === "assistant",
    adornment: () => <FaIcon icon="fal fa-user-headset" />,
  },
  tabs: {
    source: { path: "document", language: "json" },
    builder: ({ kind }) => (kind === "assistant" ? "layout" : "assistant"),
    security: LayoutSecurityBlocks,
    layoutHistory: true,
  },
} satisfies EntityPage;
