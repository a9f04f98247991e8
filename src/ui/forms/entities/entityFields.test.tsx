/*
 * Tests the entity fields through whole forms, from the answer of a stubbed `fetch` to the stored
 * document. The stub picks its records from `answers` by the field that a query names, and is
 * installed anew before each test. `answers` and `AppContext.orgId` are shared and not rebuilt in
 * between: a test that changes them either puts them back or leaves the change to those below it.
 * `orgTree` is also tested on its own.
 */
import { act, screen, within } from "@testing-library/react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../../core/server/AppContext";
import { GraphClient } from "../../../core/server/GraphClient";
import { PlatformTarget } from "../../../core/support/platform/nativeShell";
import { Platform } from "../../../core/support/platform/Platform";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { FieldKind } from "../FieldKind";
import type { FieldSpec } from "../FieldSpec";
import FieldValueDisplay from "../FieldValueDisplay";
import { openForm } from "../formHarness";
import { orgTree } from "./OrgsField";

/**
 * Fills up the records in `answers`, so that queries with different selections find a value for
 * these fields. A record is spread after it and wins: "sleep" replaces the empty handle.
 */
const rest = {
  ...{ displayName: "", handle: "", icon: "", color: "", kind: "", status: "active" },
  ...{ location: "", classification: "", builder: "", order: 0, createdAt: null, updatedAt: null },
};
const contentId = "4c1f6a52-7d0b-4e3a-9b1e-2f5d8c7a6b90";
/**
 * Keyed by the field that a query asks for. Two trackers have no usable handle, null and "", and
 * the layout's tasks begin with null and an empty object, so the fields have to pass over such
 * entries.
 */
const answers: Record<string, object[]> = {
  trackers: [
    { id: "t2", name: "Water", handle: "water" },
    { id: "t1", name: "Sleep", handle: "sleep" },
    { id: "t3", name: "Draft", handle: null },
    { id: "t4", name: "New", handle: "" },
  ],
  groups: [{ id: "g1", name: "Coaches" }],
  layouts: [
    {
      id: contentId,
      name: "Evening",
      document: JSON.stringify({ tasks: [null, {}, { handle: "late", title: "Good night" }] }),
    },
  ],
  orgChildren: [
    { id: "o1", name: "North", parentId: "root" },
    { id: "o2", name: "Harbour", parentId: "o1" },
  ],
  pages: [
    { id: "p1", name: "Breakfast" },
    { id: "p2", name: "On the road", parent: "p1" },
  ],
  scripts: [
    { id: "s1", name: "alpha" },
    { id: "s2", name: "Beta" },
  ],
};

beforeAll(() => Platform.initialize(PlatformTarget.Web));
beforeEach(() => {
  // The client is one instance for the whole run, so it is reset before a test asks for its own
  // answers.
  GraphClient.Instance.reset();
  vi.stubGlobal("fetch", async (_address: string, request: RequestInit) => {
    const { query, variables } = JSON.parse(String(request.body));
    // The bracket belongs to the search: `trackers(org: $org)` is found by "trackers(". A query
    // has to name one of the keys, or there is no list to answer with.
    const field = Object.keys(answers).find((name) => query.includes(`${name}(`))!;
    // Asks for layouts by their handles, and none has any.
    const isEmpty = variables.query?.startsWith("given [");
    return new Response(
      JSON.stringify({
        data: {
          org: null,
          orgStats: null,
          [field]: isEmpty ? [] : answers[field]!.map((record) => ({ ...rest, ...record })),
        },
      }),
      {
        headers: { "Content-Type": "application/json" },
      },
    );
  });
});

/**
 * The fixed path and title are what the tests rely on: the stored value is `document().it`, and
 * the input is found by the name "It".
 */
const field = (spec: Partial<FieldSpec>): FieldSpec[] => [{ path: "it", title: "It", ...spec }];

/**
 * Opens the list and returns the texts of its options in order. It waits for `first`, since the
 * records arrive later than the list opens, and leaves the list open so that a test can click an
 * option next.
 */
async function offered(user: ReturnType<typeof openForm>["user"], first: string) {
  await user.click(await screen.findByRole("combobox", { name: "It" }));
  await screen.findByRole("option", { name: first });
  return screen.getAllByRole("option").map((option) => option.textContent);
}

// "Draft" and "New" have no handle to store and so are not offered. The unknown "gone" comes after
// the sorted trackers.
test("a tracker is stored by its handle; a handle that no tracker has stays as it is, and is marked", async () => {
  const config = { property: "handle" };
  const { user, document } = openForm(field({ kind: FieldKind.TRACKERS, config }), { it: "gone" });
  expect(await offered(user, "Sleep")).toEqual(["Sleep", "Water", "gone"]);
  expect(screen.getByText("Nothing here is called “gone”.")).toBeTruthy();
  await user.click(screen.getByRole("option", { name: "Sleep" }));
  expect(screen.queryByText(/^Nothing here/)).toBeNull();
  expect(document().it).toBe("sleep");
});

// "Not set" comes first in the list, and choosing it leaves undefined in the document, not an
// empty text.
test("a tracker can be unset where that is allowed", async () => {
  const config = { property: "handle", allowClear: true };
  const { user, document } = openForm(field({ kind: FieldKind.TRACKERS, config }), { it: "water" });
  expect(await offered(user, "Sleep")).toEqual(["Not set", "Sleep", "Water"]);
  await user.click(screen.getByRole("option", { name: "Not set" }));
  expect(document().it).toBeUndefined();
  expect(screen.getByRole("combobox", { name: "It" }).textContent).toBe("Not set");
});

// Two days share one content, yet `findByRole` accepts a single match, so its task must be offered
// once. In the second case the content stands in `pre`, although `opts.path` still names "days".
test.each([
  ["a program's days", { days: [{ id: contentId }, { id: contentId }] }],
  ["the time before a program", { pre: { id: contentId } }],
])("a task of %s is offered by its handle, and marked while no content has it", async (_, program) => {
  const variant = field({
    kind: FieldKind.CONTENT_TASKS,
    opts: { path: "days", key: "id" },
    config: { help: "A task" },
  });
  // Starts with "lat", which no task is called; typing "e" completes it to "late".
  const { user, document } = openForm(variant, { it: "lat", ...program });
  const input = await screen.findByRole("combobox", { name: "It" });
  const isMarked = () => screen.getByText("A task").classList.contains("Mui-error");
  // Has to wait, because the handle can be judged only after the contents have been read.
  await vi.waitFor(() => expect(isMarked()).toBe(true));
  await user.type(input, "e");
  await user.click(await screen.findByRole("option", { name: "late – Good night" }));
  expect(document().it).toBe("late");
  expect(isMarked()).toBe(false);
});

// There are 41 contents to read, and fewer than ten requests may be open at once. The refused one
// comes first, so its failure happens while others are still to be read.
test("many contents are read a few at a time, and a refused one hides no task of the others", async () => {
  // Keeps the stub of `beforeEach`, which the new one calls for the actual reply.
  const answer = globalThis.fetch;
  let open = 0;
  let mostOpen = 0;
  vi.stubGlobal("fetch", async (address: string, request: RequestInit) => {
    // Counts a request as open from here until its reply is there, and remembers the highest
    // count.
    mostOpen = Math.max(mostOpen, ++open);
    const reply = await answer(address, request);
    open -= 1;
    const isRefused = JSON.parse(String(request.body)).variables.query === "welcome";
    return isRefused ? Response.json({ errors: [{ message: "No such question" }] }) : reply;
  });
  // Puts 1000 to 1039 in place of the first four characters, which gives forty different ids of
  // the same form. With equal ids, one request could serve them all and the limit would not be
  // tested.
  const days = Array.from({ length: 40 }, (_, day) => ({ id: `${1000 + day}${contentId.slice(4)}` }));
  const spec = field({ kind: FieldKind.CONTENT_TASKS, opts: { path: "days", key: "id" } });
  const { user } = openForm(spec, { days: [{ id: "welcome" }, ...days] });
  await user.click(await screen.findByRole("combobox", { name: "It" }));
  await screen.findByRole("option", { name: "late – Good night" });
  expect(mostOpen).toBeLessThan(10);
});

// `place` says where in the program the field stands: in a day itself, or at the root with
// `opts.path` leading to `pre`.
test.each([
  ["a day", "days[0]", undefined],
  ["the time before a program", "$", { path: "pre" }],
])("the content of %s is marked while it lacks a task that is named there", async (_, place, opts) => {
  const single = ["late", "early", "log"].map((variant) => ({ variant }));
  // Three tasks are named, but just "early" is reported: "late" is in the content, and "log" has
  // the action "dispatch" and needs no task there.
  const variants = [{ handle: "late" }, { handle: "early" }, { handle: "log", action: "dispatch" }];
  const program = { variants, days: [{ single }], pre: { single } };
  openForm(field({ kind: FieldKind.DAY_CONTENT, opts }), { it: contentId }, { document: program, place });
  expect(await screen.findByText("Nothing here is called “early”.")).toBeTruthy();
  expect(screen.getByRole("combobox", { name: "It" }).textContent).toBe("Evening");
});

test("exercises are left out of what a day can play, also those that have no builder", async () => {
  const known = answers.layouts!;
  // By the rule of `kindOf`, the builder goes before the classification. "Built plan" counts as
  // "program-" and stays despite its classification; "Built squat" counts as "exercise-" and
  // "Written squat", without a builder, as "exercise-legs", so both go. "Written plan" has neither
  // and stays.
  answers.layouts = [
    { id: "1", name: "Built plan", builder: "program", classification: "exercise-plans" },
    { id: "2", name: "Written plan" },
    { id: "3", name: "Built squat", builder: "exercise" },
    { id: "4", name: "Written squat", classification: "exercise-legs" },
  ];
  const { user } = openForm(field({ kind: FieldKind.DAY_CONTENT, config: { except: ["exercise-"] } }), {});
  expect(await offered(user, "Built plan")).toEqual(["Not set", "Built plan", "Written plan"]);
  answers.layouts = known;
});

// While there is no list, the field shows the stored id "g1" itself. Nothing is clicked after the
// failure, so the name "Coaches" can appear only if the list is asked for again unprompted.
test("a list that couldn't be had is asked for again, and what is stored stays in sight", async () => {
  const answer = globalThis.fetch;
  const refusal = vi.fn(async () => new Response("", { status: 500 }));
  vi.stubGlobal("fetch", refusal);
  openForm(field({ kind: FieldKind.GROUPS }), { it: "g1" });
  expect((await screen.findByRole("combobox", { name: "It" })).textContent).toBe("g1");
  // The refusal must have been met before the working stub returns; otherwise the first request
  // could already succeed and nothing would be repeated.
  await vi.waitFor(() => expect(refusal).toHaveBeenCalled());
  vi.stubGlobal("fetch", answer);
  await screen.findByText("Coaches");
});

// "gone" belongs to no tracker but is still an option, as it could not be unticked otherwise. A
// new choice goes to the end of the stored list and is not sorted in.
test("several trackers are shown by name, and one that is gone can be taken out", async () => {
  const config = { property: "handle", mode: "multi" as const };
  const { user, document } = openForm(field({ kind: FieldKind.TRACKERS, config }), { it: ["water", "gone"] });
  await offered(user, "Sleep");
  await user.click(within(screen.getByRole("listbox")).getByRole("option", { name: "Sleep" }));
  expect(document().it).toEqual(["water", "gone", "sleep"]);
  expect(screen.getByText("Water, gone, Sleep")).toBeTruthy();
  await user.click(screen.getByRole("option", { name: "gone" }));
  expect(document().it).toEqual(["water", "sleep"]);
});

// The stored value is the bare text "t7" and not a list; the first choice makes it a list with
// "t7" in front. Typing "r 499" shows that a match may begin in the middle of a name.
test("several of hundreds of trackers are found by typing, and join one that was stored alone", async () => {
  const known = answers.trackers!;
  answers.trackers = Array.from({ length: 500 }, (_, id) => ({ id: `t${id}`, name: `Tracker ${id}` }));
  const config = { mode: "multi" as const };
  const { user, document } = openForm(field({ kind: FieldKind.TRACKERS, config }), { it: "t7" });
  expect(await screen.findByText("Tracker 7")).toBeTruthy();
  await user.type(screen.getByRole("combobox", { name: "It" }), "r 499");
  await user.click(screen.getByRole("option", { name: "Tracker 499" }));
  expect(document().it).toEqual(["t7", "t499"]);
  answers.trackers = known;
});

// The option reads as the path, while the name stored beside the id is the page's own.
test("another page of the wiki takes the place of the former one's name, too", async () => {
  const spec = field({ kind: FieldKind.WIKI_PAGES, config: { nameAt: "name" } });
  const { user, document } = openForm(spec, { it: "p1", name: "Breakfast" });
  await offered(user, "Breakfast");
  await user.click(screen.getByRole("option", { name: "Breakfast / On the road" }));
  expect(document()).toEqual({ it: "p2", name: "On the road" });
});

// Capitals come before small letters by character code, "B" being 66 and "a" 97, so "Beta" stands
// before "alpha".
test("scripts are offered in the order of their characters", async () => {
  const { user } = openForm(field({ kind: FieldKind.LIST_SCRIPT }));
  expect(await offered(user, "alpha")).toEqual(["Beta", "alpha"]);
});

// Given just the id "s1", the display has to look up the name itself, without a form around it.
test("a stored record is named to read as in its field", async () => {
  renderWithTexts(<FieldValueDisplay display={FieldKind.LIST_SCRIPT} value="s1" />);
  expect(await screen.findByText("alpha")).toBeTruthy();
});

test("the choices are those of the org that is open", async () => {
  const { user } = openForm(field({ kind: FieldKind.TRACKERS }));
  await offered(user, "Sleep");
  // The new answer must be in place before the org changes, since that change is what makes the
  // open list ask again.
  answers.trackers = [{ id: "t9", name: "Steps" }];
  act(() => {
    AppContext.orgId = "another";
    AppContext.orgId = "another";
  });
  await screen.findByRole("option", { name: "Steps" });
  expect(screen.queryByRole("option", { name: "Sleep" })).toBeNull();
});

// The field's effect runs after each render, and opening the list causes more of them; one entry
// in `changes` shows that the default is not written again.
test("the default group is written once", async () => {
  const { user, document, changes } = openForm(
    field({ kind: FieldKind.GROUPS, default: "g1" }),
    {},
    { storesDefaults: true },
  );
  await offered(user, "Coaches");
  expect(document().it).toBe("g1");
  expect(changes).toHaveLength(1);
});

// Of 5000 groups fewer than 200 are drawn as options. The names end at "Group 4999", so "Group
// 43210" can come only from the renewed list, while "432" is still typed in. After "4321" both
// names match, and the option is picked by its exact name.
test("one of thousands of groups is found by typing, also while the list changes", async () => {
  answers.groups = Array.from({ length: 5000 }, (_, id) => ({ id: `g${id}`, name: `Group ${id}` }));
  const { user, document } = openForm(field({ kind: FieldKind.GROUPS }), { it: "g7" });
  const search = await screen.findByDisplayValue("Group 7");
  await user.click(search);
  expect(screen.getAllByRole("option").length).toBeLessThan(200);
  await user.clear(search);
  await user.keyboard("432");
  // Adds to the very array that the stub reads, so the renewed query gets the group without a new
  // stub.
  answers.groups.push({ id: "new", name: "Group 43210" });
  await GraphClient.Instance.renew(["groups"]);
  await screen.findByRole("option", { name: "Group 43210" });
  await user.keyboard("1");
  await user.click(await screen.findByRole("option", { name: "Group 4321" }));
  expect(document().it).toBe("g4321");
});

test("child orgs are added to the stored ones, those that are not shown included", async () => {
  // Must come before the form is opened, because the tree starts from the current org and the
  // records hang below "root".
  AppContext.orgId = "root";
  const { user, document } = openForm(field({ kind: FieldKind.ORGS }), { it: ["elsewhere", "o2"] });
  expect(await screen.findByText("(2 selected)")).toBeTruthy();
  await user.click(await screen.findByRole("button", { name: "Show what is below" }));
  expect(screen.getByRole("checkbox", { name: "Harbour", checked: true })).toBeTruthy();
  await user.click(screen.getByRole("checkbox", { name: "North" }));
  // "elsewhere" is not in the tree and is still kept, in its place. Ticking "North" adds its own
  // id at the end, after that of "Harbour", which lies below it.
  expect(document().it).toEqual(["elsewhere", "o2", "o1"]);
});

// "Elsewhere" is left out, as its parent is never reached, and "root" is not repeated below "c",
// although it names "c" as its parent. "alpha" comes before "Beta" because case is ignored, unlike
// in the list of scripts.
test("child orgs form a tree below the current org, each level by name", () => {
  const orgs = [
    { id: "b", name: "Beta", parentId: "root" },
    { id: "a", name: "alpha", parentId: "root" },
    { id: "c", name: "Below", parentId: "b" },
    { id: "x", name: "Elsewhere", parentId: "unknown" },
    { id: "root", name: "Loop", parentId: "c" },
  ];
  expect(orgTree(orgs, "root")).toMatchObject([
    { id: "a", children: [] },
    { id: "b", children: [{ id: "c", children: [] }] },
  ]);
});
