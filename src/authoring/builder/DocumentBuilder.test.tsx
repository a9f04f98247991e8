import { configure, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { beforeAll, expect, test } from "vitest";
import { PlatformTarget } from "../../core/support/nativeShell";
import { Platform } from "../../core/support/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { BuilderSection } from "../sections/BuilderSection";
import generic from "../sections/generic";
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
  sections: readonly BuilderSection[];
  onDraw: (document: object) => void;
};

function Builder({ given, sections, onDraw }: BuilderProps) {
  const [document, setDocument] = useState(given);
  onDraw(document);
  return (
    <DocumentBuilder
      sections={sections}
      document={document}
      edition={1}
      errorCount={0}
      onChange={setDocument}
      onBreak={() => {}}
      parentId="layout"
    />
  );
}

function open(given: object, sections = tasks) {
  let current = given;
  const note = (document: object) => {
    current = document;
  };
  renderWithTexts(<Builder given={given} sections={sections} onDraw={note} />);
  return { user: userEvent.setup(), document: () => current };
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

test("data without a builder of its own lists its keys", () => {
  open({ lanes: { count: 6 }, depth: 2 }, generic);
  for (const name of ["lanes", "depth"]) expect(screen.getByRole("button", { name })).toBeTruthy();
});

test("a text stored as Markdown is edited as such", async () => {
  const { user, document } = open({ tasks: [{ handle: "rest", body: "Breathe" }] });
  await user.click(screen.getByRole("button", { name: "rest" }));
  await user.click(screen.getByRole("tab", { name: "Markdown" }));
  await user.type(screen.getByRole("textbox", { name: "Markdown" }), " out");
  expect(document()).toEqual({ tasks: [{ handle: "rest", body: "Breathe out" }] });
});
