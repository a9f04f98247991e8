import { lazyPart } from "../../kinds/lazyPart";
import type { FieldKindRecord } from "../FieldKindRecord";
import ColorDisplay from "./ColorDisplay";
import type { TableColumn } from "./fieldsOf";

export const structuredKinds = {
  color: {
    Part: lazyPart(() => import("./ColorField")),
    Display: ColorDisplay,
    samples: [
      { title: "Colour", value: "#1693A5" },
      { title: "Colour by sliders", opts: "slider", value: "#dc5e3f" },
    ],
  },
  chips: {
    Part: lazyPart(() => import("./ChipsField")),
    samples: [{ title: "Chips", value: ["running", "outdoors"] }],
  },
  json: {
    Part: lazyPart(() => import("./JsonEditorField")),
    samples: [{ title: "JSON", value: { days: 5, rest: ["sat", "sun"] } }],
  },
  richText: {
    Part: lazyPart(() => import("./RichTextField")),
    samples: [
      {
        title: "Rich text",
        value: "<p>Drink <strong>enough</strong> water.</p>",
        config: { height: 160 },
      },
    ],
  },
  grouping: {
    Part: lazyPart(() => import("./GroupingField")),
    // The fields in it can be of any kind.
    reads: () => "all",
    samples: [
      {
        title: "Beside each other",
        opts: [
          { path: "cycleCount", title: "Cycles", kind: "numeric" },
          { path: "cycleDays", title: "Days", kind: "numeric" },
        ],
      },
    ],
  },
  kind: {
    Part: lazyPart(() => import("./KindField")),
    // The fields of the chosen kind can be of any kind themselves.
    reads: () => "all",
    samples: [
      {
        title: "One of several kinds",
        opts: {
          path: "kind",
          kinds: {
            run: { title: "Run", form: [{ path: "distance", title: "Distance", kind: "numeric" }] },
            rest: {
              title: "Rest",
              start: { days: 1 },
              form: [{ path: "days", title: "Days", kind: "numeric" }],
            },
          },
        },
        value: { kind: "run", distance: 5 },
      },
    ],
  },
  fieldList: {
    Part: lazyPart(() => import("./FieldListField")),
    // The fields of its entries can be of any kind.
    reads: () => "all",
    samples: [
      {
        title: "List of entries",
        opts: [
          { path: "name", title: "Name" },
          { path: "days", title: "Days", kind: "numeric" },
        ],
        value: [
          { name: "Base", days: 14 },
          { name: "Build", days: 21 },
        ],
      },
      {
        title: "List of exercises",
        opts: [{ path: "handle", title: "Handle" }],
        config: {
          itemLabel: "Add exercise",
          itemAction: "search",
          itemVerify: "search",
          options: { instanceArray: "tabs", fields: ["page.title"] },
        },
        value: [{ handle: "home", instance: { level: "easy", repetitions: 8 } }],
      },
    ],
  },
  table: {
    Part: lazyPart(() => import("./TableField")),
    // Its columns can offer names from anywhere.
    reads: ({ config }) =>
      (config?.fields as TableColumn[] | undefined)?.some(({ kind }) => kind === "pluck") ? "all" : [],
    samples: [
      {
        title: "Table",
        config: {
          fields: [
            { title: "Level", field: "level" },
            { title: "Repetitions", field: "repetitions" },
          ],
        },
        value: [
          { level: "easy", repetitions: "8" },
          { level: "hard", repetitions: "15" },
        ],
      },
    ],
  },
  childKeys: {
    Part: lazyPart(() => import("./ChildKeysField")),
    samples: [
      {
        title: "Grouped list",
        opts: {
          table: [{ field: "title", flex: 2 }, { field: "level" }],
          grouping: "level",
          form: [
            { path: "title", title: "Title" },
            { path: "introduction", title: "Introduction", kind: "block" },
            { path: "level", title: "Level" },
          ],
          required: ["title", "introduction", "level"],
          title: "New list",
          cloneTitle: "Clone list",
        },
        value: { easy: [{ title: "First steps", introduction: "Slowly", level: "easy" }] },
      },
    ],
  },
} satisfies Record<string, FieldKindRecord>;
