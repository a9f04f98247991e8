import { FieldKind } from "../../../ui/forms/FieldKind";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import type { BuilderSection } from "../BuilderSection";
import { TrackerAttributeForm } from "./TrackerAttributeForm";
import { TrackerEditorBlockForm } from "./TrackerEditorBlockForm";
import { TrackerModuleOptionsForm } from "./TrackerModuleOptionsForm";
import { TrackerSummary } from "./TrackerSummary";

const TrackerAttributeTemplate = { type: "string", $capture: {}, $display: {} };

/** What members record with a tracker: its schema. */
export default [
  {
    kind: "home",
    path: ".",
    resource: "admin.builder.trackerConfiguration",
    summary: TrackerSummary,
  },
  {
    kind: "properties",
    path: ".",
    resource: "admin.builder.title",
    form: [
      { path: "title", resource: "admin.form.title" },
      { path: "description", resource: "admin.form.descriptionOptional", kind: FieldKind.BLOCK },
    ],
  },
  {
    kind: "properties",
    path: "$options",
    resource: "admin.builder.options",
    form: TrackerModuleOptionsForm,
    Note: lazyPart(() => import("./LaneRightsNote")),
  },
  {
    kind: "array",
    path: "$options.blocks",
    resource: "admin.builder.editorBlocks",
    display: ["placeholder", "kind"],
    template: { kind: "text", placeholder: "Say something..." },
    form: TrackerEditorBlockForm,
  },
  {
    kind: "object",
    path: "properties",
    resource: "admin.builder.metrics",
    display: ["title", ":key"],
    defaults: ["[title]", "---"],
    template: TrackerAttributeTemplate,
    naming: { field: "title", lasting: "builder.key-of-value" },
    form: TrackerAttributeForm,
  },
] satisfies readonly BuilderSection[];
