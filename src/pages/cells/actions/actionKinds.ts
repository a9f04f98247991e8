/*
 * Describes the one kind whose cells offer actions, with a sample for each of seven layout names.
 */
import { cellKind } from "../CellKind";

const actions = [
  { title: "Log a meal", description: "A photo is enough", icon: "far fa-utensils", target: "post" },
  { title: "Invite a friend", icon: "far fa-share", target: "share", options: { text: "Come and join me!" } },
  { title: "Programs", icon: "far fa-route", target: "programs" },
];
/**
 * The same ground and ink for every action. The samples for "buttons" and "rows" take the plain
 * list instead.
 */
const colored = actions.map((action) => ({ ...action, background: "#2a9d8f", foreground: "white" }));
const looks = ["grid", "tile", "round", "buttons", "pressona", "pressona-buttons", "rows"];

/** Cells from which something starts. */
export const actionKinds = {
  actions: cellKind({
    // The import runs only when the part is fetched or drawn, so this table can be read without
    // loading the component.
    load: () => import("./MarkupActions"),
    shapes: { actions: "a list of records", body: "a text" },
    needs: ["actions"],
    showsRest: true,
    samples: looks.map((layout) => ({
      title: `Actions: ${layout}`,
      display: { span: 6 },
      options: { layout },
      actions: layout === "buttons" || layout === "rows" ? actions : colored,
    })),
  }),
};
