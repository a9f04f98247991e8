import { act, cleanup, configure, fireEvent, screen, within } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { beforeAll, expect, test, vi } from "vitest";
import { findKeys, keepKeys } from "../../core/saving/entryKeys";
import { getPath } from "../../core/support/documents/paths";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import en from "../../locales/en.json";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { notices } from "../../ui/notices/notices";
import type { BuilderSection } from "../sections/BuilderSection";
import maintenance from "../sections/content/maintenance";
import generic from "../sections/generic";
import layout from "../sections/layout/layout";
import programKinds from "../sections/program/programKinds";
import tracker from "../sections/tracker/tracker";
import trackerStreamOptions from "../sections/tracker/trackerStreamOptions";
import workflow from "../sections/workflow/workflow";
import DocumentBuilder from "./DocumentBuilder";

configure({ asyncUtilTimeout: 10_000 });
beforeAll(() => Platform.initialize(PlatformTarget.Web));

const tasks: readonly BuilderSection[] = [
  {
    kind: "array",
    path: "tasks",
    title: "Tasks",
    display: ["handle"],
    form: [{ path: "handle", title: "Handle" }],
    focusPath: "body",
    children: { path: "variants", display: ["title"], form: [{ path: "title", title: "Title" }] },
  },
];

type BuilderProps = {
  given: object;
  saved?: object;
  sections: readonly BuilderSection[];
  onDraw: (document: object, setDocument: (document: object) => void) => void;
};

function Builder({ given, saved, sections, onDraw }: BuilderProps) {
  const [document, setDocument] = useState(given);
  onDraw(document, setDocument);
  return (
    <DocumentBuilder
      sections={sections}
      document={document}
      storedDocument={saved}
      errorCount={0}
      onChange={(make) => {
        const after = make(document);
        keepKeys(document, after);
        setDocument(after);
      }}
      onBreak={() => {}}
      parentId="layout"
    />
  );
}

function open(given: object, sections = tasks, saved?: object) {
  let current = given;
  let change = (_document: object) => {};
  const note: BuilderProps["onDraw"] = (document, setDocument) => {
    current = document;
    change = setDocument;
  };
  const builder = (saved?: object) => (
    <Builder given={given} saved={saved} sections={sections} onDraw={note} />
  );
  const { rerender } = renderWithTexts(builder(saved), en);
  return {
    user: userEvent.setup(),
    document: () => current,
    /** A save brings what somebody else has made of the document. */
    changeElsewhere(document: object) {
      act(() => {
        findKeys(current, document);
        change(document);
        rerender(builder(document));
      });
    },
  };
}

test("the lists within a row open by group, and their items are edited by a form of their own", async () => {
  const squat = {
    handle: "squat",
    kept: true,
    variants: { easy: [{ title: "Low", reps: 8 }], hard: [{ title: "High" }] },
  };
  const { user, document } = open({ tasks: [squat, { handle: "plank" }] });
  await user.click(screen.getByRole("button", { name: "squat" }));
  await user.click(screen.getByRole("button", { name: "easy" }));
  await user.click(screen.getByRole("button", { name: "Low" }));
  await user.type(await screen.findByLabelText("Title"), "er");
  expect(screen.getByRole("button", { name: "Lower" })).toBeTruthy();
  expect(document()).toEqual({
    tasks: [
      { ...squat, variants: { ...squat.variants, easy: [{ title: "Lower", reps: 8 }] } },
      { handle: "plank" },
    ],
  });
  await user.click(screen.getByRole("button", { name: "plank" }));
  expect(screen.queryByRole("button", { name: "easy" })).toBeNull();
});

test("a dragged item is the one that moves, also when somebody else has removed another meanwhile", async () => {
  const [low, high, slow] = ["Low", "High", "Slow"].map((title) => ({ title, video: `${title}.mp4` }));
  const squat = (easy: object[]) => ({ tasks: [{ handle: "squat", variants: { easy } }] });
  const { user, document, changeElsewhere } = open(squat([low!, high!, slow!]));
  await user.click(screen.getByRole("button", { name: "squat" }));
  await user.click(screen.getByRole("button", { name: "easy" }));
  const item = (name: string) => screen.getByRole("button", { name }).closest("li")!;
  fireEvent.dragStart(item("High"), { dataTransfer: {} });
  changeElsewhere(squat([high!, slow!]));
  fireEvent.dragOver(item("Slow"));
  fireEvent.drop(item("Slow"));
  expect(document()).toEqual(squat([slow!, high!]));
});

test("the keys that an entry names move it", async () => {
  const [squat, plank] = [{ handle: "squat" }, { handle: "plank" }];
  const { user, document } = open({ tasks: [squat, plank] });
  const entry = screen.getByRole("button", { name: "squat" });
  const [up, down] = entry.getAttribute("aria-keyshortcuts")!.split(" ");
  const press = (keys: string) => user.keyboard(keys.replace(/(.+)\+(.+)/, "{$1>}{$2}{/$1}"));
  entry.focus();
  await press(down!);
  expect(document()).toEqual({ tasks: [plank, squat] });
  await press(up!);
  expect(document()).toEqual({ tasks: [squat, plank] });
});

test("an open entry, its field and its question stay with it while somebody else changes the document", async () => {
  const [run, walk, rest] = ["run", "walk", "rest"].map((handle) => ({ handle, body: `Go and ${handle}` }));
  const { user, document, changeElsewhere } = open({ tasks: [run, walk, rest] });
  await user.click(screen.getByRole("button", { name: "walk" }));
  const handle = await screen.findByLabelText("Handle");
  await user.type(handle, "s");
  changeElsewhere({ tasks: [{ ...walk, handle: "walks" }, rest] });
  await user.keyboard("!");
  expect(document()).toEqual({ tasks: [{ ...walk, handle: "walks!" }, rest] });

  await user.click(screen.getByRole("button", { name: "Delete" }));
  changeElsewhere({ tasks: [rest, run, { ...walk, handle: "walks!" }] });
  await user.click(screen.getByRole("button", { name: "Yes, remove" }));
  expect(document()).toEqual({ tasks: [rest, run] });

  await user.click(screen.getByRole("button", { name: "run" }));
  await user.click(screen.getByRole("button", { name: "Delete" }));
  changeElsewhere({ tasks: [rest] });
  expect(screen.queryByRole("button", { name: "Yes, remove" })).toBeNull();
  expect(notices.state?.defaultMessage).toBe("Somebody else has deleted this.");
});

test("what names an entry follows its new name; a name that nothing carries is marked", async () => {
  const { user, document } = open(
    {
      variants: [{ handle: "run" }, { handle: "walk" }],
      pre: {
        single: [
          { title: "First", variant: "run" },
          { title: "Second", variant: "gone" },
        ],
      },
    },
    programKinds,
  );
  const lost = "Nothing here is called “gone”.";
  expect(screen.getAllByRole("img").map(({ title }) => title)).toEqual([lost]);
  await user.click(screen.getByRole("button", { name: "run" }));
  const handle = await screen.findByLabelText("Variant handle");
  await user.clear(handle);
  // Typed through another's name.
  await user.type(handle, "walks");
  expect(document()).toMatchObject({ pre: { single: [{ variant: "walks" }, { variant: "gone" }] } });
  await user.click(screen.getByRole("button", { name: /^Second/ }));
  expect(await screen.findByText(lost)).toBeTruthy();
});

test("a step of a workflow can get another key until it is saved", async () => {
  const saved = { start: { step: { paths: [{ step: "later" }] } } };
  const { user, document } = open({ ...saved, later: {} }, workflow, saved);
  await user.click(screen.getByRole("button", { name: "later" }));
  await user.click(screen.getByRole("button", { name: "Rename" }));
  await user.type(screen.getByLabelText(/^Property/), "2{Enter}");
  expect(document()).toEqual({ start: { step: { paths: [{ step: "later2" }] } }, later2: {} });
  await user.click(screen.getByRole("button", { name: "start" }));
  expect(screen.queryByRole("button", { name: "Rename" })).toBeNull();
});

test("a new entry's key goes by its title until somebody gives it another; a saved one keeps its key", async () => {
  const saved = { properties: { walk: {} } };
  const { user, document } = open(saved, tracker, saved);
  await user.click(screen.getByRole("button", { name: /Add property/ }));
  await user.keyboard("Walk");
  const title = screen.getByLabelText("Title");
  expect(document()).toMatchObject({ properties: { walk: {}, walk_: { title: "Walk" } } });
  await user.clear(title);
  await user.type(title, "How far?");
  expect(document()).toMatchObject({ properties: { walk: {}, howFar: { title: "How far?" } } });
  await user.click(screen.getByRole("button", { name: "Rename" }));
  await user.type(screen.getByLabelText(/^Property/), "2{Enter}");
  await user.type(await screen.findByLabelText("Title"), "!");
  await user.click(screen.getByRole("button", { name: /walk/ }));
  await user.type(await screen.findByLabelText("Title"), "Steps");
  expect(screen.queryByRole("button", { name: "Rename" })).toBeNull();
  expect(document()).toEqual({
    properties: {
      walk: { title: "Steps" },
      howFar2: { ...tracker.at(-1)!.template, title: "How far?!" },
    },
  });
});

test("a new metric takes no deleted one's key, with what members entered there, and stays the last", async () => {
  const saved = { properties: { run: { title: "Run" }, walk: { title: "Walk" } } };
  const { user, document } = open(saved, tracker, saved);
  await user.click(screen.getByRole("button", { name: /Run/ }));
  await user.click(screen.getByRole("button", { name: "Delete" }));
  await user.click(screen.getByRole("button", { name: "Yes, remove" }));
  await user.click(screen.getByRole("button", { name: /Add property/ }));
  const title = await screen.findByLabelText("Title");
  await user.type(title, "Running shoes");
  expect(document()).toMatchObject({ properties: { runningShoes: { title: "Running shoes" } } });
  await user.clear(title);
  await user.type(title, "5 km");
  expect(Object.keys((document() as { properties: object }).properties)).toEqual(["walk", "_5Km"]);
});

test("an entry stays open while one of its fields takes in a file", async () => {
  const { user } = open({ tasks: [{ handle: "run" }, { handle: "walk" }] });
  await user.click(screen.getByRole("button", { name: /run/ }));
  const field = await screen.findByLabelText("Handle");
  field.setAttribute("data-upload", "true");
  field.setAttribute("aria-busy", "true");
  await user.click(screen.getByRole("button", { name: /walk/ }));
  await user.click(screen.getByRole("button", { name: "Back" }));
  expect(screen.getByLabelText("Handle")).toHaveProperty("value", "run");
  field.removeAttribute("aria-busy");
  await user.click(screen.getByRole("button", { name: /walk/ }));
  expect(screen.getByLabelText("Handle")).toHaveProperty("value", "walk");
});

test("a cell can read what the screen gives to its page, and a rule that is stored in pieces be corrected", async () => {
  const compute = {
    tile: "compute",
    connect: { source: "$store" },
    expressions: [{ text: ["morning + ", "evening"], key: "sum" }],
  };
  const { user, document } = open({ rows: [{ cols: [compute] }] }, layout);
  await user.click(screen.getByRole("button", { name: /compute/ }));
  const table = await screen.findByRole("table", { name: "Expressions" });
  expect(screen.queryByText(/Nothing here is called/)).toBeNull();
  await user.click(within(table).getByRole("button", { name: "Edit" }));
  await user.click(within(table).getByRole("textbox", { name: "Rule" }));
  await user.keyboard("{End} + 1{Enter}");
  expect(getPath(document(), "rows[0].cols[0].expressions[0].text")).toBe("morning + evening + 1");
});

test("a list that is null can be added to, and the new entry be filled in at once", async () => {
  const { user, document } = open({ tasks: null }, maintenance);
  await user.click(screen.getByRole("button", { name: /Add row/ }));
  await user.keyboard("Run far");
  expect(document()).toMatchObject({ tasks: [{ title: "Run far" }] });
});

test("a new entry is named at once, also after the text of the one before was written", async () => {
  const { user, document } = open({ tasks: [{ handle: "first" }] });
  await user.click(screen.getByRole("button", { name: /first/ }));
  await user.click(screen.getByRole("tab", { name: "Markdown" }));
  await user.click(screen.getByRole("button", { name: "+ Add row" }));
  await user.keyboard("the second one");
  expect(document()).toMatchObject({ tasks: [{ handle: "first" }, { handle: "the second one" }] });
});

test("whoever looks at another tab comes back to the entry that was open", async () => {
  const document = { tasks: [{ handle: "run" }, { handle: "rest", introduction: "Lie down" }] };
  const scroll = vi.spyOn(Element.prototype, "scrollIntoView");
  const { user } = open(document, maintenance);
  await user.click(screen.getByRole("button", { name: /rest/ }));
  cleanup();
  // The record's other builder.
  open({}, trackerStreamOptions);
  cleanup();
  open(structuredClone(document), maintenance);
  expect(await screen.findByDisplayValue("Lie down")).toBeTruthy();
  expect(scroll.mock.contexts.at(-1)).toBe(screen.getByRole("button", { name: /rest/ }));
  cleanup();
  open({ tasks: document.tasks.slice(0, 1) }, maintenance);
  expect(screen.getByRole("button", { name: /run/ })).toBeTruthy();
  expect(screen.queryByRole("textbox")).toBeNull();
});

test("another entry type keeps what only the former one shows", async () => {
  const task = {
    handle: "rest",
    schema: "exercise-list",
    entries: [{ handle: "plank" }],
    body: "<p>Rest</p>",
  };
  const { user, document } = open({ tasks: [task] }, maintenance);
  await user.click(screen.getByRole("button", { name: /rest/ }));
  await user.click(await screen.findByRole("combobox", { name: /Entry type/ }));
  await user.click(await screen.findByRole("option", { name: "Lesson" }));
  expect(document()).toEqual({ tasks: [{ ...task, schema: "lesson" }] });
});

test("what a task without an entry type says can be written, too", async () => {
  const { user } = open({ tasks: [{ handle: "rest", introduction: "Lie down" }] }, maintenance);
  await user.click(screen.getByRole("button", { name: /rest/ }));
  expect(await screen.findByDisplayValue("Lie down")).toBeTruthy();
});

test("the only part of a document is open at once", () => {
  const { document } = open({}, trackerStreamOptions);
  expect(screen.getByRole("combobox", { name: "Show social features" })).toBeTruthy();
  expect(document()).toEqual({});
});

test("data without a builder of its own lists its keys", () => {
  open({ lanes: { count: 6 }, depth: 2 }, generic);
  for (const name of ["lanes", "depth"]) expect(screen.getByRole("button", { name })).toBeTruthy();
});

test("a text stored as Markdown is edited as such, others are not", async () => {
  const { user, document } = open({
    tasks: [
      { handle: "rest", body: "Breathe" },
      { handle: "walk", body: "<p>Go</p>" },
    ],
  });
  await user.click(screen.getByRole("button", { name: "walk" }));
  expect(screen.queryByRole("tab", { name: "Markdown" })).toBeNull();
  await user.click(screen.getByRole("button", { name: "rest" }));
  await user.click(screen.getByRole("tab", { name: "Markdown" }));
  await user.type(screen.getByRole("textbox", { name: "Markdown" }), " out");
  expect(document()).toEqual({
    tasks: [
      { handle: "rest", body: "Breathe out" },
      { handle: "walk", body: "<p>Go</p>" },
    ],
  });
});

test("a workflow's first step keeps the key by which entries begin there", async () => {
  const { user, document } = open({}, workflow);
  await user.click(screen.getByRole("button", { name: "+ Add property" }));
  await user.type(await screen.findByRole("textbox", { name: "Step name" }), "Ask");
  expect(screen.queryByRole("button", { name: "Rename" })).toBeNull();
  expect(document()).toEqual({ start: { step: { name: "Ask" } } });
});
