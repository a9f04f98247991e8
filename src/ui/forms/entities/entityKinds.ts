/*
 * Maps the names of entity-backed form field kinds to the records that describe them. A record
 * holds the input as a lazily loaded `Part` and samples of it, and in some cases a `Display` for
 * showing the stored value or a `reads` function computed from the field's props. `fieldKinds`
 * spreads this table into the one for the whole form, and `fieldKindOf` looks a name up there, so
 * a key here has to match the name in stored documents.
 */
import { lazyPart } from "../../kinds/lazyPart";
import { namesOf } from "../choice/pluck";
import type { FieldKindRecord, FieldValueDisplayProps } from "../FieldKindRecord";
import type { FieldWidgetProps } from "../FieldWidgetProps";

/**
 * A function, so that the import starts when a `Part` is first loaded and not with this table. The
 * parts that go through it share one module, which the module system loads once. Each wraps its
 * named export as `default`, the shape a lazy import is expected to resolve to.
 */
const fields = () => import("./entityFields");
/**
 * One lazy component shared by the kinds that list `Display`, so they don't each create their own.
 */
const Display = lazyPart<FieldValueDisplayProps>(() => import("./EntityName"));

/**
 * `satisfies` checks each record but keeps the literal keys, which `fieldKinds` needs to prove
 * that its own record is complete. In that spread a later table wins, so a key repeated in the
 * structured or upload kinds would replace the one here.
 */
export const entityKinds = {
  groups: {
    Part: lazyPart(async () => ({ default: (await fields()).GroupsField })),
    Display,
    samples: [{ title: "Group" }],
  },
  swimlanes: {
    Part: lazyPart(async () => ({ default: (await fields()).SwimlanesField })),
    Display,
    samples: [
      { title: "Swimlane", value: "no-such-swimlane", config: { property: "handle" } },
      { title: "Swimlanes", value: ["general"], config: { property: "handle", mode: "multi" } },
    ],
  },
  trackers: {
    Part: lazyPart(async () => ({ default: (await fields()).TrackersField })),
    Display,
    samples: [{ title: "Tracker", config: { property: "handle", allowClear: true } }],
  },
  programKinds: {
    Part: lazyPart(async () => ({ default: (await fields()).ProgramKindsField })),
    Display,
    samples: [{ title: "Program kind" }],
  },
  layouts: {
    Part: lazyPart(async () => ({ default: (await fields()).LayoutsField })),
    Display,
    samples: [{ title: "Layout", config: { property: "handle", allowClear: true } }],
  },
  wikiPages: {
    Part: lazyPart(async () => ({ default: (await fields()).WikiPagesField })),
    Display,
    samples: [{ title: "Wiki page" }],
  },
  managedChannels: {
    Part: lazyPart(async () => ({ default: (await fields()).ManagedChannelsField })),
    Display,
    samples: [{ title: "Managed channel" }],
  },
  contentTasks: {
    Part: lazyPart(async () => ({ default: (await fields()).ContentTasksField })),
    // Worked out from the props, since each field names its own list: the sample below, with the
    // path `days` in its options, gives `["days"]`.
    reads: (props: FieldWidgetProps) => [namesOf(props).path],
    samples: [{ title: "Task of a day's content", opts: { path: "days", key: "id" }, value: "run" }],
  },
  dayContent: {
    Part: lazyPart(async () => ({ default: (await fields()).DayContentField })),
    // Two entries, the fixed `variants` and the field's own `place`; the default keeps the second
    // a string when a field has no place.
    reads: ({ place = "" }: FieldWidgetProps) => ["variants", place],
    samples: [{ title: "Content of a program's day", config: { allowClear: true } }],
  },
  metric: {
    Part: lazyPart(async () => ({ default: (await fields()).MetricField })),
    samples: [{ title: "Value of a tracker", value: "minutes" }],
  },
  participants: {
    Part: lazyPart(() => import("../../../people/search/ParticipantsField")),
    samples: [{ title: "Who takes part" }],
  },
  layoutPreview: {
    Part: lazyPart(async () => ({ default: (await fields()).LayoutPreviewField })),
    samples: [{ title: "Preview of a layout", value: "home", config: { show: [{ field: "page.title" }] } }],
  },
  listScript: {
    Part: lazyPart(async () => ({ default: (await fields()).ScriptListField })),
    Display,
    samples: [{ title: "Script" }],
  },
  orgs: {
    Part: lazyPart(async () => ({ default: (await fields()).OrgsField })),
    samples: [{ title: "Child orgs", value: [] }],
  },
} satisfies Record<string, FieldKindRecord>;
