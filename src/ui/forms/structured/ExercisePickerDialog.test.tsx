/*
 * Runs the exercise dialog against a stubbed `fetch` and checks what it hands to `onSave`. The
 * stub answers the list of layouts at once but a single layout only after a pause, which leaves
 * room to press "Save" before the instances are known. `open` renders the dialog and collects the
 * saved entries in a list that the tests compare.
 */
import { configure, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { LayoutService } from "../../../core/entities/LayoutService";
import { GraphClient } from "../../../core/server/GraphClient";
import { PlatformTarget } from "../../../core/support/platform/nativeShell";
import { Platform } from "../../../core/support/platform/Platform";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import ExercisePickerDialog, { type ExercisePickerDialogProps } from "./ExercisePickerDialog";

// Leaves queries that wait, such as `findByRole`, up to ten seconds.
configure({ asyncUtilTimeout: 10_000 });

const hard = { level: "hard", repetitions: 15 };
const defaultInstance = { level: "default", repetitions: 8 };
/**
 * The document is JSON text inside the layout, as the dialog parses it itself.
 */
const document = JSON.stringify({ instances: [defaultInstance, hard] });
const layout = (id: string, name: string, classification: string) => ({
  ...{ id, name, handle: name.toLowerCase(), classification, document },
  ...{ kind: "data", location: "any", status: "active", builder: "" },
  ...{ createdAt: "2026-01-01T00:00:00Z", updatedAt: "2026-01-01T00:00:00Z", order: 0 },
});
/**
 * Only the first has a classification that starts with the prefix "exercise-" passed by `open`.
 */
const layouts = [layout("l1", "Squat", "exercise-legs"), layout("l2", "Welcome", "assistant")];

beforeAll(() => Platform.initialize(PlatformTarget.Web));
beforeEach(() => {
  GraphClient.Instance.reset();
  vi.stubGlobal("fetch", async (_address: string, request: RequestInit) => {
    const { query } = JSON.parse(String(request.body)).variables;
    // Without this pause the layout could be there before "Save" is pressed, and the test of an
    // early save would prove nothing.
    if (query !== "all") await new Promise((resolve) => setTimeout(resolve, 100));
    const found = layouts.filter(
      ({ id, handle }) => query === "all" || query === `id:${id}` || query === `@${handle}`,
    );
    return new Response(JSON.stringify({ data: { layouts: found } }), {
      headers: { "Content-Type": "application/json" },
    });
  });
});

/**
 * `props` come last and replace the defaults, so a test can pass its own `onCancel` or look at an
 * existing entry.
 */
function open(props: Partial<ExercisePickerDialogProps>) {
  const saved: unknown[] = [];
  renderWithTexts(
    <ExercisePickerDialog
      options={{ prefix: "exercise-", instanceArray: "instances" }}
      onCancel={() => {}}
      onSave={(entry) => saved.push(entry)}
      {...props}
    />,
  );
  return { saved, user: userEvent.setup() };
}

test("an exercise is chosen with one of its instances", async () => {
  const { saved, user } = open({});
  await user.type(screen.getByPlaceholderText("Find exercise"), "s");
  await user.click(await screen.findByRole("option", { name: "Squat" }));
  expect(screen.queryByText("Welcome")).toBeNull();
  await user.click(await screen.findByRole("button", { name: "hard" }));
  await user.click(screen.getByRole("button", { name: "Save" }));
  // The whole instance is stored, not just its level.
  expect(saved).toEqual([{ handle: "squat", model: "model-1", instance: hard }]);
});

test("an exercise saved before its layout has arrived keeps its instance", async () => {
  const { saved, user } = open({});
  await user.type(screen.getByPlaceholderText("Find exercise"), "s");
  await user.click(await screen.findByRole("option", { name: "Squat" }));
  // A direct click comes without the steps of `user.click`, so it lands while the layout is still
  // on its way.
  screen.getByRole("button", { name: "Save" }).click();
  // Nothing may be saved yet; the entry follows by itself once the layout is there. As no level
  // was picked, it gets the instance called "default".
  expect(saved).toEqual([]);
  await vi.waitFor(() => expect(saved).toEqual([expect.objectContaining({ instance: defaultInstance })]));
});

test("an exercise whose layout can't be loaded is added by its handle", async () => {
  // Fails one call only. A choice from the list is loaded by its id, hence `itemFetch` and not the
  // fetch by handle.
  vi.spyOn(LayoutService.Instance, "itemFetch").mockRejectedValueOnce(new Error("No line"));
  const { saved, user } = open({});
  await user.type(screen.getByPlaceholderText("Find exercise"), "s");
  await user.click(await screen.findByRole("option", { name: "Squat" }));
  await user.click(screen.getByRole("button", { name: "Save" }));
  // `toEqual` would accept an `instance` that is undefined, but not one with content.
  await vi.waitFor(() => expect(saved).toEqual([{ handle: "squat", model: "model-1" }]));
});

test("nothing is added where nothing was chosen", async () => {
  const onCancel = vi.fn();
  const { saved, user } = open({ onCancel });
  await user.click(screen.getByRole("button", { name: "Save" }));
  // Without a choice, "Save" acts as "Cancel".
  expect(onCancel).toHaveBeenCalledOnce();
  expect(saved).toEqual([]);
});

test("a reviewed entry shows its own instance first, and keeps it", async () => {
  const onCancel = vi.fn();
  // The level "easy" is not among the layout's instances, so what is shown must come from
  // `current`.
  const { saved, user } = open({ init: "squat", current: { level: "easy", repetitions: 3 }, onCancel });
  expect(await screen.findByRole("button", { name: "current", pressed: true })).toBeTruthy();
  expect(screen.getByRole("cell", { name: "3" })).toBeTruthy();
  expect(screen.getByDisplayValue("squat")).toHaveProperty("disabled", true);
  // Picking another instance changes only what is shown: saving still just closes the dialog.
  await user.click(screen.getByRole("button", { name: "hard" }));
  await user.click(screen.getByRole("button", { name: "Save" }));
  expect(onCancel).toHaveBeenCalledOnce();
  expect(saved).toEqual([]);
});
