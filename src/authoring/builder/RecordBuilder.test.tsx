import { configure, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { beforeAll, expect, test, vi } from "vitest";
import type { AdminEntity } from "../../admin/frame/AdminEntity";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import en from "../../locales/en.json";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { CodeEditorProps } from "../../ui/code/CodeEditor";
import RecordBuilder from "./RecordBuilder";

// The sections and form parts are loaded asynchronously, which can outlast the library's default
// wait of one second.
configure({ asyncUtilTimeout: 10_000 });
beforeAll(() => Platform.initialize(PlatformTarget.Web));

/** A code editor as a plain text field. */
vi.mock("../../ui/code/CodeEditor", () => ({
  // The field is uncontrolled and reads its seed just once, so the hash as its key is what brings
  // in a new text from outside.
  default: ({ seed, hash, label, change }: CodeEditorProps) => (
    <textarea
      key={hash}
      aria-label={label}
      defaultValue={seed ?? ""}
      onChange={(event) => change?.(event.target.value, 0)}
    />
  ),
}));

type TabProps = { view: AdminEntity; builder: "nav" | "shortcut"; onDraw: (record: AdminEntity) => void };

/**
 * The view stays as it was stored, while changes are merged into the record of the draft. Each
 * drawing reports that record through onDraw.
 */
function Tab({ view, builder, onDraw }: TabProps) {
  const [record, setRecord] = useState(view);
  onDraw(record);
  const change = (values: object) => setRecord((before) => ({ ...before, ...values }));
  const props = { view, draft: { record, change } } as unknown as AdminTabProps;
  return <RecordBuilder {...props} source={{ path: "document", language: "json" }} builder={builder} />;
}

/**
 * The returned text is a function, because record is replaced with every drawing; a plain string
 * would stay at the first one.
 */
function open(document: object, builder: TabProps["builder"]) {
  const view = { id: "1", document: JSON.stringify(document) } as AdminEntity;
  let record = view;
  renderWithTexts(<Tab view={view} builder={builder} onDraw={(drawn) => (record = drawn)} />, en);
  return { user: userEvent.setup(), text: () => String(record.document) };
}

// The query is one of the options, so changing it writes to the same object whose JSON text is
// broken at that moment. The title, which the test leaves alone, has to survive that.
test("options whose JSON text has a mistake outlive a change of a field that shows one of them", async () => {
  const options = { query: "all users", title: "Everybody", layout: "wide" };
  const { user, text } = open({ primary: [{ title: "All", target: "stream", options }] }, "nav");
  await user.click(await screen.findByRole("button", { name: /All/ }));
  // On the way to a further option.
  await user.type(await screen.findByLabelText("Options"), "{Backspace},");
  await user.type(screen.getByLabelText("Query"), "x");
  expect(text()).toContain("Everybody");
});

// The Options field is still found after the target has become Share, because its text is broken.
// Typing the closing braces mends it, and then the field goes.
test("a JSON text with a mistake stays in sight until it is mended", async () => {
  const { user } = open({ list: [{ title: "Note", target: "post", options: { body: "on" } }] }, "shortcut");
  await user.click(await screen.findByRole("button", { name: /Note/ }));
  await user.type(await screen.findByLabelText("Options"), "{Backspace}");
  await user.click(screen.getByRole("combobox", { name: "Target" }));
  await user.click(await screen.findByRole("option", { name: "Share" }));
  const field = screen.getByLabelText("Options");
  await user.type(field, "}}");
  expect(screen.queryByLabelText("Options")).toBeNull();
});
