import { screen } from "@testing-library/react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { FieldKind } from "./FieldKind";
import type { FieldSpec } from "./FieldSpec";
import { openForm } from "./formHarness";

const drawn = vi.hoisted(() => [] as unknown[]);
vi.mock("./FieldInput", async (original) => {
  const module = await original<typeof import("./FieldInput")>();
  return {
    ...module,
    default: (props: Parameters<typeof module.default>[0]) => {
      drawn.push(props.label);
      return module.default(props);
    },
  };
});

beforeAll(() => Platform.initialize(PlatformTarget.Web));
beforeEach(() => {
  drawn.length = 0;
});

test("a keystroke in a long form draws the field that it changes, and no other", async () => {
  const kinds = [
    FieldKind.FIELD,
    FieldKind.BOOLEAN,
    FieldKind.DROPDOWN,
    FieldKind.LANGUAGES,
    FieldKind.NUMERIC,
  ];
  const form = Array.from({ length: 200 }, (_, index) => ({
    path: `fields[${index}].name`,
    title: `Field ${index}`,
    kind: kinds[index % kinds.length],
    opts: ["a", "b"],
  }));
  const { user, ...view } = openForm(form);
  drawn.length = 0;
  // Finding it by its label takes seconds among so many.
  await user.type(document.querySelectorAll("input")[10]!, "a");
  expect(new Set(drawn)).toEqual(new Set(["Field 10"]));
  expect(view.document()).toMatchObject({ fields: { 10: { name: "a" } } });
});

test("a condition shows, hides or disables its field while the document changes", async () => {
  const form: FieldSpec[] = [
    { path: "schema", title: "Schema" },
    { path: "steps", title: "Steps", conditional: { left: "schema", right: ["lesson", "timed-task"] } },
    {
      path: "notes",
      title: "Notes",
      conditional: { left: "schema", right: ["lesson"], op: "is", action: "disable" },
    },
  ];
  const { user } = openForm(form, { schema: "lesso" });
  expect(screen.queryByLabelText("Steps")).toBeNull();
  expect(screen.getByLabelText("Notes")).toHaveProperty("disabled", true);
  await user.type(screen.getByLabelText("Schema"), "n");
  expect(screen.getByLabelText("Steps")).toBeTruthy();
  expect(screen.getByLabelText("Notes")).toHaveProperty("disabled", false);
});

test("an entry of a document knows its place in it, and its neighbours", async () => {
  const form: FieldSpec[] = [
    { path: "a", title: "Usual", conditional: { left: ":key", right: ["general.default"] } },
    { path: "b", title: "Special", conditional: { left: ":key", right: ["general.default"], op: "not" } },
    { path: "c", title: "Idle", conditional: { left: "a", op: "exists", action: "disable" } },
    { path: "it", title: "It", kind: FieldKind.PLUCK, opts: { path: "general", key: ":key" } },
  ];
  const document = { general: { default: {}, coaches: {} } };
  const { user, ...view } = openForm(form, {}, { document, place: "general.default" });
  expect(screen.getByLabelText("Usual")).toBeTruthy();
  expect(screen.queryByLabelText("Special")).toBeNull();
  expect(screen.queryByLabelText("Idle")).toBeNull();
  await user.click(screen.getByRole("combobox", { name: "It" }));
  await user.click(screen.getByRole("option", { name: "coaches" }));
  expect(view.document()).toEqual({ it: "coaches" });
});

test("a field is labelled by the message it names, before its title", () => {
  openForm([{ path: "a", title: "Title", resource: "some.label" }], {}, {}, { "some.label": "Message" });
  expect(screen.getByLabelText("Message")).toBeTruthy();
});

test.each([FieldKind.IMAGE, FieldKind.JOIN, "hologram", "constructor"])(
  "the kind %s offers no input",
  (kind) => {
    openForm([{ path: "a", title: "Label", kind }]);
    expect(screen.getByText(kind)).toBeTruthy();
    expect(screen.queryByRole("textbox")).toBeNull();
  },
);
