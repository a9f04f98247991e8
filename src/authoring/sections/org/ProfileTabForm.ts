import { icon } from "../../../admin/frame/icon";
import { profileTabKinds } from "../../../people/profile/profileTabKinds";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { condition } from "../condition";
import { third } from "../fieldWidths";
import { query } from "../layout/sharedFields";
import { needed } from "../navigation/entryFields";
import { table } from "../table";
import { trackers } from "../trackerFields";

const holds = (...displays: string[]) => ({ left: "display", right: displays });

const lines = (display: string, columns: Pick<FieldSpec, "kind" | "config">): FieldSpec => ({
  path: "options.lines",
  title: "Lines",
  ...columns,
  conditional: holds(display),
});

/** How people enter what the org keeps of them. */
const enteredAs = [
  [FieldKind.FIELD, "A text"],
  [FieldKind.BLOCK, "A long text"],
  [FieldKind.NUMERIC, "A number"],
  [FieldKind.BOOLEAN, "Yes or no"],
  [FieldKind.DATE, "A day"],
];

/** A tab of people's profiles: what it holds, and who sees it. */
export const ProfileTabForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title", config: third },
  {
    path: "display",
    resource: "admin.form.display",
    kind: FieldKind.DROPDOWN,
    // An activity tab holds nothing yet but its name.
    opts: Object.keys(profileTabKinds).filter((kind) => kind !== "activity"),
    config: { className: "w33", transform: "capitalize" },
  },
  {
    path: "show",
    resource: "admin.form.$capture.trigger",
    kind: FieldKind.DROPDOWN,
    opts: ["always", "self", "other", "admin", ["self-or-admin", "self or admin"]],
    default: "always",
    config: { className: "w33", transform: "capitalize" },
  },
  condition,
  {
    ...query("options.query", "admin.form.query", "given user [$user]"),
    config: { help: `${needed} For example: given user [$user], all trackers, all security` },
    conditional: holds("dispatches"),
  },
  {
    path: "options.actions",
    title: "What the round button offers",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add new action" },
    conditional: holds("dispatches"),
    opts: [
      { path: "title", resource: "admin.form.title", config: third },
      icon("icon", { none: "The usual one", className: "w33" }),
      { ...condition, path: "rule", config: { ...third, ...condition.config } },
      {
        path: "options",
        resource: "admin.form.options",
        kind: FieldKind.JSON,
        default: {},
        config: { height: 120 },
      },
    ],
  },
  {
    path: "options.layoutId",
    resource: "admin.form.org.layout",
    kind: FieldKind.LAYOUTS,
    config: { query: "page", needed },
    conditional: holds("layout"),
  },
  lines(
    "attributes",
    table(
      ["Title", "title"],
      ["Source", "source"],
      ["Template, without a source", "template"],
      ['Display ("map")', "display"],
      ["Map theme", "theme"],
    ),
  ),
  lines("edit", {
    kind: FieldKind.TABLE,
    config: {
      fields: [
        { title: "Source", field: "source" },
        { title: "Kind of field", field: "capture", kind: FieldKind.DROPDOWN, opts: enteredAs },
      ],
    },
  }),
  lines("dispatch-properties", table(["Title", "title"], ["Query", "query"])),
  {
    path: "options.stats",
    title: "Statistics",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add new block" },
    conditional: holds("statistics"),
    opts: [
      { path: "title", resource: "admin.form.title" },
      query("query", "admin.form.query", "given users [$user], all trackers all from -90 to +0 days"),
      {
        path: "lines",
        title: "Lines",
        kind: FieldKind.FIELD_LIST,
        config: { itemLabel: "Add new line" },
        opts: [
          icon("icon", { none: "The usual one", className: "w33" }),
          { path: "title", resource: "admin.form.title", config: third },
          {
            path: "handles",
            resource: "admin.form.trackers",
            kind: FieldKind.TRACKERS,
            config: { className: "w33", mode: "multi", property: "handle" },
          },
        ],
      },
    ],
  },
  { ...trackers("options.trackers", "admin.form.trackers"), conditional: holds("program-photos") },
  {
    path: "options.create",
    title: "New photos go to",
    kind: FieldKind.TRACKERS,
    config: { className: "w50", allowClear: true },
    conditional: holds("program-photos"),
  },
  {
    path: "options.startTracker",
    title: "Photos of the start go to",
    kind: FieldKind.TRACKERS,
    config: { className: "w50", allowClear: true },
    conditional: holds("program-photos"),
  },
];
