import { cellKind } from "../CellKind";

const entries = { source: "entries" };

/** Cells that show and write the member's dispatches of the page's day. */
export const entryKinds = {
  dispatch: cellKind({
    load: () => import("./MarkupDispatch"),
    shapes: { query: "a text", component: "a text" },
    needs: ["query"],
    samples: [
      {
        title: "Lately",
        query: "given users [$context]",
        component: "simple",
        display: { span: 6, height: "320px" },
      },
    ],
  }),
  marker: cellKind({
    load: () => import("./MarkupMarker"),
    shapes: {
      connect: "a record",
      "connect.match": "a record",
      marker: "a record",
      "marker.dispatch": "a record",
      "marker.dispatch.data": "a record",
      alternate: "a record",
      metrics: "a list",
    },
    needs: ["connect.source", "connect.match", "marker"],
    samples: [
      {
        title: "Breakfast",
        connect: { ...entries, match: { date: "YYYY-MM-DD", metric: "activity", value: "Running" } },
        marker: {
          condition: "",
          mark: "B",
          prescription: "workout",
          dispatch: { data: { meal: "minutes" } },
        },
        metrics: [["Minutes", "", " min"]],
        display: { span: 4 },
      },
    ],
  }),
  instructions: cellKind({
    load: () => import("./MarkupInstructions"),
    shapes: { connect: "a record", marker: "a record" },
    needs: ["connect.source", "marker"],
    // What the member's program says needs no source.
    showsRest: ["marker.fallback", "marker.fallbackRules"],
    samples: [
      {
        title: "From your coach",
        connect: entries,
        marker: { prescription: "workout", data: "activity" },
        display: { span: 6 },
      },
    ],
  }),
  tasks: cellKind({
    load: () => import("./MarkupTasks"),
    shapes: { connect: "a record", tasks: "a list of records" },
    needs: ["tasks", "connect.source"],
    showsRest: ["title", "tasks"],
    samples: [
      {
        title: "Today",
        connect: entries,
        tasks: [
          { title: "Write down how you feel", mode: "singleton", filter: {} },
          { title: "Drink a glass of water", filter: {}, complete: "values.count > 3", action: "add" },
        ],
        display: { span: 4 },
      },
    ],
  }),
  randomSuggest: cellKind({
    load: () => import("./MarkupRandomSuggest"),
    shapes: { actions: "a list of records", dispatch: "a record" },
    needs: ["actions"],
    samples: [
      {
        title: "Suggest a break",
        actions: [{ activity: "Stretch", weight: 3 }, { activity: "Walk" }],
        display: { span: 4 },
      },
    ],
  }),
};
