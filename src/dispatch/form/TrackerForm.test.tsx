import { act, configure, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test, vi } from "vitest";
import { Random } from "../../../sandbox/seed/Random";
import { trackerSeeds } from "../../../sandbox/seed/trackers";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { personForgotten } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { captureKinds } from "../capture/captureKinds";
import { Dispatch } from "../record/Dispatch";
import TrackerForm, { type TrackerFormProps } from "./TrackerForm";

configure({ asyncUtilTimeout: 10_000 });

type Values = Record<string, unknown>;
const ids = { a: "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6a", b: "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b" };
const schemas: Record<string, object> = {};

beforeEach(() => {
  // Trackers that were read once are known from then on.
  personForgotten.send();
  fakeSession("web");
});

const trackerAnswer = ({ variables }: FakeRequest) => {
  const id = variables.query.replace("id:", "");
  const texts = ["name", "displayName", "icon", "status", "color", "handle", "displayFormat", "serviceName"];
  const rest = Object.fromEntries(
    [...texts, "description", "createdAt", "updatedAt"].map((key) => [key, ""]),
  );
  return { trackers: [{ __typename: "Tracker", ...rest, id, schemaText: JSON.stringify(schemas[id]) }] };
};

function open(props: Partial<TrackerFormProps>) {
  const onChange = vi.fn<(values: Values) => void>();
  const element = (next: Partial<TrackerFormProps>) => <TrackerForm onChange={onChange} {...next} />;
  const view = renderWithTexts(element(props));
  return {
    ...view,
    values: () => onChange.mock.lastCall?.[0],
    show: (next: Partial<TrackerFormProps>) => view.rerender(element(next)),
    user: userEvent.setup(),
  };
}

test("the demo's trackers leave no way of entering a value untried", () => {
  const properties = trackerSeeds.flatMap((seed) => Object.values(seed.properties));
  const used = properties.map(
    (property) => captureKinds[(property as { $capture: { as: string } }).$capture.as],
  );
  expect(Object.keys(captureKinds).filter((kind) => !used.includes(captureKinds[kind]))).toEqual([]);
});

test.each(trackerSeeds)("opening an entry of $name changes none of its values", async (seed) => {
  schemas[ids.a] = { properties: seed.properties, description: seed.description };
  fakePlatform({ tracker: trackerAnswer });
  const sample = seed.sample(new Random(7), { size: 3, daysAgo: 2 });
  const { values } = open({ trackerId: ids.a, seed: sample });
  await screen.findByText(seed.description);
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(values()).toMatchObject(sample);
});

test.each([
  { first: { title: "Headline" }, isBegun: true },
  { first: { title: "Headline" }, seed: { first: "Slept" }, isBegun: false },
  { first: { title: "Height", $ref: "$.height" }, isBegun: false },
  { first: { title: "Weight" }, next: { $ref: "$.height" }, isBegun: true },
  { first: { title: "Allergies", $capture: { as: "boolean" } }, isBegun: false },
])(
  "a new entry that begins with $first.title, where $seed was known, has the cursor there: $isBegun",
  async (entry) => {
    const { first, next, seed, isBegun } = entry;
    const kind = { title: "Kind", default: "follow-up", $capture: { as: "readonly" } };
    schemas[ids.a] = { properties: { kind, first, next: { title: "Next", ...next } } };
    fakePlatform({ tracker: trackerAnswer });
    const { container, user } = open({ trackerId: ids.a, seed, autoFocus: true });
    await screen.findByRole("textbox", { name: "Next" });
    await waitFor(() => expect(container.querySelector(".MuiSkeleton-root")).toBeNull());
    await user.keyboard("Well");
    expect(screen.queryByDisplayValue("Well") !== null).toBe(isBegun);
  },
);

test("what was entered for one tracker comes back after a look at another", async () => {
  schemas[ids.a] = { properties: { "meal.what": { title: "What" } } };
  schemas[ids.b] = { properties: { mood: { title: "Mood" } } };
  fakePlatform({ tracker: trackerAnswer });
  const { show, user, values } = open({ trackerId: ids.a });
  await user.type(await screen.findByRole("textbox", { name: "What" }), "Soup");
  expect(values()).toEqual({ meal: { what: "Soup" } });
  show({ trackerId: ids.b });
  await user.type(await screen.findByRole("textbox", { name: "Mood" }), "ok");
  expect(values()).toEqual({ mood: "ok" });
  show({ trackerId: ids.a });
  expect((await screen.findByRole<HTMLInputElement>("textbox", { name: "What" })).value).toBe("Soup");
  show({ trackerId: "" });
  expect(screen.queryByRole("textbox")).toBeNull();
});

test("the first choice by rules knows the other fields' defaults, and counts for more than its own", async () => {
  const $capture = { as: "popup", auto: [{ rule: "values.meal is lunch", value: "small" }] };
  schemas[ids.a] = {
    properties: { portion: { title: "Portion", default: "large", $capture }, meal: { default: "lunch" } },
  };
  fakePlatform({ tracker: trackerAnswer });
  const { values } = open({ trackerId: ids.a });
  await waitFor(() => expect(values()).toEqual({ portion: "small", meal: "lunch" }));
});

test.each([
  {
    entry: "a stored entry",
    host: { isContinued: true, dispatch: { id: "d1" } as Dispatch },
    isLocked: true,
  },
  { entry: "a new entry, given by its page", host: { isContinued: false }, isLocked: true },
  { entry: "the draft of a new entry", host: { isContinued: true }, isLocked: false },
])("a read-only choice in $entry is locked: $isLocked", async ({ host, isLocked }) => {
  const $data = { source: [{ value: "small", display: "Small" }] };
  schemas[ids.a] = { properties: { size: { $data, $capture: { as: "popup", readonly: true } } } };
  fakePlatform({ tracker: trackerAnswer });
  const { user } = open({ trackerId: ids.a, seed: { size: "small" }, ...host });
  await user.click(await screen.findByRole("button", { name: "Small" }));
  expect(screen.queryByRole("dialog") === null).toBe(isLocked);
});

test("groups fold their fields together and say when they are done", async () => {
  const $group = "Morning";
  schemas[ids.a] = {
    properties: {
      a: { title: "A", $group },
      free: { title: "Free" },
      b: { title: "B", $group },
      c: { $group: "Rest" },
    },
    $options: { groupConfig: [{ group: $group, complete: "values.a is yes" }] },
  };
  fakePlatform({ tracker: trackerAnswer });
  const { user } = open({ trackerId: ids.a });
  await user.click(await screen.findByRole("button", { name: $group }));
  const names = screen
    .getAllByRole("textbox")
    .map((input) => (input as HTMLInputElement).labels?.[0]?.textContent);
  expect(names).toEqual(["A", "B", "Free"]);
  await user.type(screen.getByRole("textbox", { name: "A" }), "yes");
  expect(screen.getByRole("button", { name: /Done.*Morning/ })).toBeTruthy();
  expect(screen.getByRole("button", { name: "Rest" })).toBeTruthy();
});

test("what is known about the user is filled in, but not over what was typed meanwhile", async () => {
  schemas[ids.a] = {
    properties: {
      height: { title: "Height", $ref: "$.body.height" },
      pulse: { title: "Pulse", $ref: "$.pulse" },
      goal: { title: "Goal", $ref: "$.goal" },
    },
    $options: { fetchData: "yes" },
  };
  let answer = () => {};
  const platform = fakePlatform({
    tracker: trackerAnswer,
    dataStore: async () => {
      await new Promise<void>((resolve) => {
        answer = resolve;
      });
      return { dataStore: { entries: [{ text: '{"body":{"height":172},"pulse":0,"goal":"run"}' }] } };
    },
  });
  const seed = { height: 1, pulse: 60 };
  const { values, user } = open({ trackerId: ids.a, userId: "u1", seed });
  await user.type(await screen.findByRole("textbox", { name: "Goal" }), "sleep");
  answer();
  await waitFor(() => expect(values()).toEqual({ height: 172, pulse: 60, goal: "sleep" }));
  expect(platform.named("dataStore")[0]?.variables.query).toBe("given users[u1]");
  expect(seed).toEqual({ height: 1, pulse: 60 });
});

test("what is known about the coach isn't written into a client's entry", async () => {
  schemas[ids.a] = {
    properties: { height: { title: "Height", $ref: "$.height" } },
    $options: { fetchData: "yes" },
  };
  fakePlatform({
    tracker: trackerAnswer,
    dataStore: { dataStore: { entries: [{ text: '{"height":172}' }] } },
  });
  const { values, show } = open({ trackerId: ids.a, userId: "coach", seed: {} });
  await waitFor(() => expect(values()).toEqual({ height: 172 }));
  show({ trackerId: ids.a });
  await waitFor(() => expect(values()?.height).toBeUndefined());
});

test("a page that takes an entry knows whose it is, and tells what was entered from what it begins with", async () => {
  schemas[ids.a] = { properties: {}, $options: { entryLayout: { id: ids.b } } };
  const field = { tile: "field", title: "Meal", form: { property: "meal", default: "Soup" } };
  const document = JSON.stringify({
    dataSources: [{ id: "earlier", query: "given users [$context] from $date" }],
    rows: [{ cols: [field] }],
  });
  const layout = { __typename: "Layout", id: ids.b, name: "Meals", kind: "page", status: "active", document };
  const platform = fakePlatform({ tracker: trackerAnswer, layout: { layouts: [layout] } });
  const onChange = vi.fn();
  const dispatch = Object.assign(new Dispatch(), { when: "2024-03-05" });
  const { user } = open({ trackerId: ids.a, about: "adam", dispatch, onChange });
  const box = await screen.findByRole("textbox", { name: "Meal" });
  await waitFor(() => expect(onChange).toHaveBeenLastCalledWith({ meal: "Soup" }, false, ids.a, []));
  await user.type(box, "s");
  await waitFor(() => expect(onChange).toHaveBeenLastCalledWith({ meal: "Soups" }, true, ids.a, []));
  expect(platform.named("dispatchData")[0]?.variables.query).toBe("given users [adam] from 2024-03-05");
});

const cups = { title: "Cups", $api: "St. John_1", default: "3", $capture: { as: "text" } };

test.each([
  {
    shown: "hearty",
    values: { diet: "hearty" },
    cell: { tile: "chooser", name: "diet", chooser: [{ title: "light" }, { title: "hearty" }] },
  },
  {
    // An entry that was planned for somebody has no choice yet.
    shown: "light",
    values: { meal: "Soup" },
    begun: { diet: "light" },
    cell: { tile: "chooser", name: "diet", chooser: [{ title: "light" }, { title: "hearty" }] },
  },
  {
    shown: "Stew",
    values: { meal: { what: "Stew" } },
    cell: { tile: "field", form: { property: "meal.what", default: "Soup" } },
  },
  {
    shown: "7",
    values: {
      $template: [{ field: "St. John", title: "Herbs", api: "1", template: [cups] }],
      St: { " John_1": "7" },
    },
    cell: { tile: "generate", generate: { template: { set: [cups] } } },
  },
])("a page that opens a stored entry shows $shown", async ({ shown, values: stored, begun, cell }) => {
  schemas[ids.a] = { properties: {}, $options: { entryLayout: { id: ids.b } } };
  const document = JSON.stringify({ rows: [{ cols: [cell] }] });
  const layout = { __typename: "Layout", id: ids.b, name: "Meals", kind: "page", status: "active", document };
  fakePlatform({ tracker: trackerAnswer, layout: { layouts: [layout] } });
  const dispatch = Object.assign(new Dispatch(), { id: "d1", when: "2024-03-05" });
  const { values } = open({ trackerId: ids.a, seed: stored, isContinued: true, dispatch });
  await waitFor(() => expect(screen.queryByDisplayValue(shown) ?? screen.queryByText(shown)).toBeTruthy());
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(values()).toEqual({ ...stored, ...begun });
});

test.each([
  {
    again: "when the member tries again",
    goOn: () => screen.getByRole("button", { name: "Try again" }).click(),
  },
  { again: "when the line is back", goOn: () => EventBus.sendImmediately(EventBus.SystemConnected) },
])("a tracker that fails to load is asked for again and again, and at once $again", async ({ goOn }) => {
  schemas[ids.a] = { properties: { a: { title: "A" } } };
  const platform = fakePlatform({});
  vi.useFakeTimers();
  open({ trackerId: ids.a });
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect(platform.named("tracker").length).toBeGreaterThan(3);
  vi.useRealTimers();
  platform.answers.tracker = trackerAnswer;
  act(goOn);
  expect(await screen.findByRole("textbox", { name: "A" })).toBeTruthy();
});

test.each([
  { of: "a stored entry stays away", dispatch: Object.assign(new Dispatch(), { id: "d1" }), stored: false },
  { of: "a draft is filled in, as in any new entry", dispatch: new Dispatch(), stored: true },
])("a suggested time without a box that is missing in $of", async ({ dispatch, stored }) => {
  schemas[ids.a] = {
    properties: {
      bed: { title: "Bed", $suggested: "22.5", $capture: { as: "clock-single", confirm: false } },
    },
  };
  fakePlatform({ tracker: trackerAnswer });
  const { values } = open({ trackerId: ids.a, seed: {}, isContinued: true, dispatch });
  await screen.findAllByLabelText("Bed");
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect("bed" in (values() ?? {})).toBe(stored);
});
