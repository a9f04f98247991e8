import { cellKind } from "../CellKind";

const half = { span: 6 };
const square =
  "data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 2 1'%3E%3Cpath fill='%238ab' d='M0 0h2v1H0z'/%3E%3C/svg%3E";

/** Cells that show texts, pictures, files and lists. */
export const contentKinds = {
  content: cellKind({
    load: () => import("./MarkupText"),
    shapes: { body: "a text" },
    samples: [{ title: "This week", body: "Take **one** small step a day.", display: half }],
  }),
  static: cellKind({
    load: () => import("./MarkupStatic"),
    shapes: { body: "a text" },
    samples: [{ title: "Plain", body: "Stars * stay * stars.", display: half }],
  }),
  text: cellKind({
    load: () => import("./MarkupText"),
    shapes: { body: "a text" },
    samples: [{ title: "Welcome", body: "Good to see *you*.", display: half }],
  }),
  template: cellKind({
    load: () => import("./MarkupTemplate"),
    shapes: { lines: "a list of records" },
    samples: [{ title: "Your choice", lines: [{ text: "Diet: {values.diet}" }], display: half }],
  }),
  wiki: cellKind({
    load: () => import("./MarkupWiki"),
    shapes: { wiki: "a record", "wiki.styles": "a text", connect: "a record" },
    samples: [
      {
        title: "How to begin",
        wiki: { show: "always", description: "Five minutes to read", icon: "far fa-book" },
        display: half,
      },
    ],
  }),
  card: cellKind({
    load: () => import("./MarkupCard"),
    samples: [{ title: "Numbers of the week", display: half }],
  }),
  spacer: cellKind({
    load: () => import("./MarkupSpacer"),
    shapes: { spacer: "a record" },
    samples: [{ title: "Break", spacer: { height: 64, background: "#e8edf3" }, display: half }],
  }),
  image: cellKind({
    load: () => import("./MarkupImage"),
    shapes: { image: "a record", "image.styles": "a record" },
    samples: [{ image: { url: square, height: 120, align: "center" }, display: half }],
  }),
  attachedFile: cellKind({
    load: () => import("./MarkupAttachedFile"),
    shapes: { attachment: "a record" },
    samples: [{ attachment: {}, display: half }],
  }),
  calendar: cellKind({
    load: () => import("./MarkupCalendar"),
    shapes: { query: "a text" },
    samples: [{ title: "Coming up", query: "current user, $span", display: { span: 6, height: "320px" } }],
  }),
  inbox: cellKind({
    load: () => import("./MarkupInbox"),
    shapes: { filter: "a record", inbox: "a record" },
    samples: [{ title: "To do", display: { span: 6, height: "320px" } }],
  }),
  weather: cellKind({
    load: () => import("./MarkupWeather"),
    samples: [{ display: half }],
  }),
  blocks: cellKind({
    load: () => import("./MarkupBlocks"),
    samples: [{ display: half }],
  }),
};
