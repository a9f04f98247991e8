import { cellKind } from "../CellKind";
import type { WikiSettings } from "./MarkupWiki";

const half = { span: 6 };
const square =
  "data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 2 1'%3E%3Cpath fill='%238ab' d='M0 0h2v1H0z'/%3E%3C/svg%3E";

const written = { shapes: { body: "a text" }, needs: ["body"], isWritten: true } as const;

/** Cells that show texts, pictures, files and lists. */
export const contentKinds = {
  content: cellKind({
    load: () => import("./MarkupText"),
    ...written,
    samples: [{ title: "This week", body: "Take **one** small step a day.", display: half }],
  }),
  static: cellKind({
    load: () => import("./MarkupStatic"),
    ...written,
    showsRest: true,
    samples: [{ title: "Plain", body: "Stars * stay * stars.", display: half }],
  }),
  text: cellKind({
    load: () => import("./MarkupText"),
    ...written,
    samples: [{ title: "Welcome", body: "Good to see *you*.", display: half }],
  }),
  template: cellKind({
    load: () => import("./MarkupTemplate"),
    isWritten: true,
    shapes: { lines: "a list of records" },
    needs: ["lines"],
    showsRest: true,
    samples: [{ title: "Your choice", lines: [{ text: "Diet: {values.diet}" }], display: half }],
  }),
  wiki: cellKind({
    load: () => import("./MarkupWiki"),
    shapes: { wiki: "a record", "wiki.styles": "a text", connect: "a record" },
    needs: ({ wiki }) => [
      "wiki.contentId",
      // Members would see an empty box.
      ["title", "wiki.description", "wiki.icon"],
      ...((wiki as WikiSettings["wiki"])?.show === "tracker"
        ? ["wiki.tracker", "connect.source", "wiki.rule.left"]
        : []),
    ],
    showsRest: true,
    samples: [
      {
        title: "How to begin",
        wiki: {
          show: "always",
          contentId: "begin",
          description: "Five minutes to read",
          icon: "far fa-book",
        },
        display: half,
      },
    ],
  }),
  card: cellKind({
    load: () => import("./MarkupCard"),
    isWritten: true,
    needs: ["title"],
    samples: [{ title: "Numbers of the week", display: half }],
  }),
  spacer: cellKind({
    load: () => import("./MarkupSpacer"),
    isWritten: true,
    shapes: { spacer: "a record" },
    samples: [{ title: "Break", spacer: { height: 64, background: "#e8edf3" }, display: half }],
  }),
  image: cellKind({
    load: () => import("./MarkupImage"),
    isWritten: true,
    shapes: { image: "a record", "image.styles": "a record" },
    needs: ["image.url"],
    samples: [{ image: { url: square, height: 120, align: "center" }, display: half }],
  }),
  attachedFile: cellKind({
    load: () => import("./MarkupAttachedFile"),
    shapes: { attachment: "a record" },
    needs: ["attachment"],
    samples: [{ attachment: { id: "plan" }, display: half }],
  }),
  calendar: cellKind({
    load: () => import("./MarkupCalendar"),
    shapes: { query: "a text" },
    needs: ["query"],
    samples: [{ title: "Coming up", query: "current user $span", display: { span: 6, height: "320px" } }],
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
