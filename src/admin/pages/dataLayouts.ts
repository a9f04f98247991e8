import { LayoutService } from "../../core/entities/LayoutService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { AdminEntity } from "../frame/AdminEntity";
import type { EntityPage } from "../frame/EntityPage";
import { DataSecurityBlocks } from "../security/securityBlocks";
import { ContentBuilderRegistry } from "./ContentBuilderRegistry";
import { commonFields } from "./commonFields";
import { layoutIcon } from "./layoutIcon";

/** Workouts find what they are made of by its classification, or by its builder. */
const isExercise = ({ classification, builder }: AdminEntity) =>
  [`${classification}`, `${builder}-`].some((name) => /^(exercise-|stretch|warmup)/.test(name));

export default {
  service: LayoutService,
  title: "Data",
  template: { kind: "data" },
  needsHandle: (layout, { name, classification, builder }) =>
    isExercise(layout) && Boolean(name || classification || builder),
  fields: [
    commonFields.name,
    {
      path: "location",
      resource: "admin.module.location",
      kind: FieldKind.DROPDOWN,
      opts: ["web", "mobile", "any"],
      default: "any",
    },
    { path: "kind", resource: "admin.module.type", kind: FieldKind.DROPDOWN, opts: ["data"] },
    { path: "classification", resource: "admin.module.classification" },
    {
      path: "builder",
      resource: "admin.module.schemaBuilder",
      kind: FieldKind.DROPDOWN,
      opts: ContentBuilderRegistry.choices,
    },
    commonFields.order,
    commonFields.handle,
    commonFields.status,
    commonFields.id,
    commonFields.created,
    commonFields.updated,
  ],
  list: {
    filter: ({ kind }) => kind === "data",
    adornment: layoutIcon,
    tree: { by: "classification", depth: 1 },
  },
  tabs: {
    source: { path: "document", language: "json" },
    builder: ({ builder }) => ContentBuilderRegistry.getBuilder(builder) ?? "generic",
    attachments: true,
    entityType: "org",
    security: DataSecurityBlocks,
    layoutHistory: true,
  },
} satisfies EntityPage;
