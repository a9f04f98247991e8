import { act, fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { setPath } from "../../core/support/documents/paths";
import { UnfinishedStore } from "../../core/unfinished/UnfinishedStore";
import { rememberLevel } from "../../dispatch/address/writerFacts";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { readLayout } from "../layouts/readLayout";
import { formDraft } from "./formDraft";
import LayoutDocumentView, { type LayoutDocumentViewProps } from "./LayoutDocumentView";

let platform: ReturnType<typeof fakePlatform>;

beforeEach(() => {
  vi.useFakeTimers({ now: new Date("2024-03-06T08:00"), shouldAdvanceTime: true });
  fakeSession();
  let count = 0;
  platform = fakePlatform({
    tracker: { trackers: [{ id: "t1", name: "Meal" }] },
    createUserDispatch: () => {
      count += 1;
      return { createUserDispatch: { id: `d${count}`, result: true, error: null } };
    },
    updateUserDispatch: { updateUserDispatch: { id: "d1", result: true, error: null } },
    dispatch: { dispatches: fakeDispatchPage("d1") },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
});

afterEach(() => signedOut.send());

const field = (property: string, condition?: string) => ({
  tile: "field",
  title: property,
  form: { property, condition },
});
const end = { tile: "compute", save: { tracker: "t1" } };

const framed = (props: LayoutDocumentViewProps) => (
  <MemoryRouter>
    <LayoutDocumentView id="meals" {...props} />
  </MemoryRouter>
);
const settle = () => act(() => vi.advanceTimersByTimeAsync(500));
const type = async (name: string, value: string) => {
  const box = await screen.findByRole("textbox", { name });
  await settle();
  fireEvent.change(box, { target: { value } });
};
const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
const save = async () => {
  press("Save");
  await settle();
};
const created = () =>
  platform.named("createUserDispatch").map(({ variables }) => [variables.when, JSON.parse(variables.data)]);
const onePage = (...cells: object[]) => readLayout({ rows: [{ cols: [...cells, end] }] });

test("a page that stays open keeps each answer, on the day on which it was begun", async () => {
  renderWithTexts(framed({ layout: onePage(field("meal")) }));
  await type("meal", "eggs");
  await save();
  await type("meal", "pasta");
  await save();
  vi.setSystemTime(new Date("2024-03-06T23:58"));
  await type("meal", "soup");
  vi.setSystemTime(new Date("2024-03-07T00:04"));
  fireEvent(document, new Event("visibilitychange"));
  expect(screen.getByText("Your answers are for March 6, 2024.")).toBeTruthy();
  await save();
  expect(screen.queryByText(/Your answers are for/)).toBeNull();
  await type("meal", "bread");
  await save();
  expect(created()).toEqual([
    ["2024-03-06", { meal: "eggs" }],
    ["2024-03-06", { meal: "pasta" }],
    ["2024-03-06", { meal: "soup" }],
    ["2024-03-07", { meal: "bread" }],
  ]);
  expect(platform.named("updateUserDispatch")).toEqual([]);
});

test("after Save the fields are as they were, and what the page has worked out stays", async () => {
  const cups = { tile: "field", title: "cups", form: { property: "cups", default: "1" } };
  const result = { ...cups, title: "millilitres", form: { property: "drunk" } };
  const reckoning = { ...end, expressions: [{ text: "cups * 200", key: "drunk" }] };
  const layout = readLayout({ rows: [{ cols: [cups, field("time"), result, reckoning] }] });
  renderWithTexts(framed({ layout }));
  await type("cups", "3");
  await type("time", "18:30");
  await save();
  const shown = () => screen.getAllByRole<HTMLInputElement>("textbox").map(({ value }) => value);
  expect(shown()).toEqual(["1", "", "600"]);
  expect(screen.getByRole("status").textContent).toContain("Logged");
  await save();
  expect(created()).toEqual([["2024-03-06", { cups: "3", time: "18:30", drunk: 600 }]]);
});

test("a field begins with the choice that its default names, and stores none that it can't show", async () => {
  const night = { enum: [{ display: "At night", value: "night" }] };
  const begun = (tile: string, start: string, opts: object = night) => ({
    tile,
    title: start,
    form: { property: `${tile}: ${start}`, default: start, opts },
  });
  const cells = [
    begun("select", "At night"),
    begun("select", "lb", { lb: "Pounds" }),
    begun("radio", "night"),
    begun("radio", "at noon"),
    begun("checkbox", "At night"),
    begun("checkbox", "at noon"),
    begun("dropdown", "at noon"),
    begun("date", "soon"),
  ];
  renderWithTexts(framed({ layout: onePage(...cells) }));
  await screen.findByRole("button", { name: "Save" });
  await settle();
  await save();
  const stored = {
    "select: At night": "night",
    "select: lb": "lb",
    "radio: night": "night",
    "checkbox: At night": ["night"],
    "dropdown: at noon": "at noon",
  };
  expect(created()).toEqual([["2024-03-06", stored]]);
});

test("a choice without a value stands for its name in a chooser, too", async () => {
  const chooser = { tile: "chooser", name: "diet", chooser: [{ title: "Light" }, { title: "Hearty" }] };
  renderWithTexts(framed({ layout: onePage(chooser), date: "2024-03-06" }));
  fireEvent.click(await screen.findByRole("button", { name: "Light" }));
  fireEvent.click(await screen.findByRole("button", { name: "Hearty" }));
  await settle();
  await save();
  expect(created()).toEqual([["2024-03-06", { diet: "Hearty" }]]);
});

test("whoever goes back in a wizard to a chooser finds what they chose", async () => {
  const chooser = { tile: "chooser", name: "diet", chooser: [{ title: "Light" }, { title: "Hearty" }] };
  const layout = readLayout({
    pages: [chooser, field("meal"), end].map((cell) => ({ rows: [{ cols: [cell] }] })),
  });
  renderWithTexts(framed({ layout, date: "2024-03-06" }));
  for (const name of ["Light", "Hearty", "Next", "Prev", "Next", "Next"]) {
    fireEvent.click(await screen.findByRole("button", { name }));
    await settle();
  }
  expect(created()).toMatchObject([["2024-03-06", { diet: "Hearty" }]]);
});

const dietChooser = { tile: "chooser", name: "diet", chooser: [{ title: "Light" }, { title: "Hearty" }] };
const choose = async (from: string, to: string) => {
  fireEvent.click(await screen.findByRole("button", { name: from }));
  fireEvent.click(await screen.findByRole("button", { name: to }));
  await settle();
};

test("a form that was left with a choice is opened with it", async () => {
  const layout = onePage(dietChooser, field("meal"));
  const { unmount } = renderWithTexts(framed({ layout, date: "today" }));
  await choose("Light", "Hearty");
  await type("meal", "soup");
  unmount();
  renderWithTexts(framed({ layout, date: "today" }));
  expect(await screen.findByRole("button", { name: "Hearty" })).toBeTruthy();
  await settle();
  await save();
  await type("meal", "bread");
  await save();
  expect(created()).toEqual([
    ["2024-03-06", { diet: "Hearty", meal: "soup" }],
    ["2024-03-06", { diet: "Hearty", meal: "bread" }],
  ]);
});

test("who only chooses leaves no draft, and the choice that is remembered is the latest", async () => {
  const layout = onePage({ ...dietChooser, storageKey: "diet" }, field("meal"));
  const open = (context: string) => renderWithTexts(framed({ layout, date: "today", context }));
  const first = open("ann");
  await choose("Light", "Hearty");
  first.unmount();
  const second = open("ben");
  await choose("Hearty", "Light");
  second.unmount();
  open("ann");
  expect(await screen.findByRole("button", { name: "Light" })).toBeTruthy();
  expect(screen.queryByText(/^Draft/)).toBeNull();
  expect(UnfinishedStore.Instance.list()).toEqual([]);
});

test("a begun form keeps its choice over midnight, and each chosen day has its own", async () => {
  const layout = onePage(dietChooser, field("meal"));
  vi.setSystemTime(new Date("2024-03-06T23:58"));
  const { rerender } = renderWithTexts(framed({ layout, date: "today" }));
  await choose("Light", "Hearty");
  vi.setSystemTime(new Date("2024-03-07T00:04"));
  fireEvent(document, new Event("visibilitychange"));
  await settle();
  await save();
  rerender(framed({ layout, date: "2024-03-04" }));
  await choose("Light", "Hearty");
  await type("meal", "soup");
  rerender(framed({ layout, date: "2024-03-05" }));
  expect(await screen.findByRole("button", { name: "Light" })).toBeTruthy();
  await settle();
  rerender(framed({ layout, date: "2024-03-04" }));
  expect(await screen.findByRole("button", { name: "Hearty" })).toBeTruthy();
  await settle();
  await save();
  expect(created()).toEqual([
    ["2024-03-06", { diet: "Hearty" }],
    ["2024-03-07", { diet: "Hearty", meal: "soup" }],
  ]);
});

test("a chooser takes no choice for its own that only another one of the same name offers", async () => {
  const choosers = [["Light"], ["Soup", "Bread"]].map((titles) => ({
    tile: "chooser",
    name: "meal",
    chooser: titles.map((title) => ({ title })),
  }));
  const layout = readLayout({ pages: [...choosers, end].map((cell) => ({ rows: [{ cols: [cell] }] })) });
  renderWithTexts(framed({ layout, date: "2024-03-06" }));
  for (const _page of choosers) {
    fireEvent.click(await screen.findByRole("button", { name: "Next" }));
    await settle();
  }
  expect(created()).toMatchObject([["2024-03-06", { meal: "Soup" }]]);
});

test("a chooser that begins with a request to choose stores it as no answer", async () => {
  const choices = [{ title: "Choose your diet" }, { title: "Light", value: "light" }];
  const chooser = { tile: "chooser", name: "diet", chooser: choices };
  renderWithTexts(framed({ layout: onePage(chooser, field("meal")), date: "2024-03-06" }));
  await type("meal", "soup");
  await save();
  expect(created()).toEqual([["2024-03-06", { meal: "soup" }]]);
});

test("a chooser's heading among its choices is none of them", async () => {
  const choices = [
    { title: "Light", value: "light" },
    { title: "For athletes" },
    { title: "Hearty", value: "hearty" },
  ];
  renderWithTexts(
    framed({ layout: onePage({ tile: "chooser", name: "diet", chooser: choices }), date: "2024-03-06" }),
  );
  fireEvent.click(await screen.findByRole("button", { name: "Light" }));
  fireEvent.click(await screen.findByRole("button", { name: "For athletes" }));
  await settle();
  expect(screen.getByRole("button", { name: "Light" })).toBeTruthy();
});

test("what is the same on the next day is saved again, and no second time on one day", async () => {
  const cups = { ...field("cups"), form: { property: "cups", default: "1" } };
  renderWithTexts(framed({ layout: onePage(cups) }));
  await screen.findByRole("textbox");
  await settle();
  await save();
  await save();
  vi.setSystemTime(new Date("2024-03-07T08:00"));
  fireEvent(document, new Event("visibilitychange"));
  await settle();
  expect(screen.queryByText("Logged")).toBeNull();
  await save();
  expect(created()).toEqual([
    ["2024-03-06", { cups: "1" }],
    ["2024-03-07", { cups: "1" }],
  ]);
});

test("to save one form of a page leaves what is entered in the next", async () => {
  renderWithTexts(framed({ layout: onePage(field("meal"), end, field("weight")) }));
  const saveForm = async (place: number) => {
    fireEvent.click(screen.getAllByRole("button", { name: "Save" })[place]!);
    await settle();
  };
  for (const weight of ["80", "81"]) {
    await type("meal", "eggs");
    await type("weight", weight);
    await saveForm(0);
    await saveForm(0);
    await saveForm(1);
  }
  expect(created().map(([, values]) => values)).toEqual([
    { meal: "eggs", weight: "80" },
    { weight: "80" },
    { meal: "eggs", weight: "81" },
    { weight: "81" },
  ]);
});

test("who comes back to a finished wizard hours later doesn't overwrite what they sent", async () => {
  const layout = readLayout({
    pages: [{ rows: [{ cols: [field("meal"), field("time")] }] }, { rows: [{ cols: [end] }] }],
  });
  const answer = async (name: string, value: string) => {
    await type(name, value);
    press("Next");
    await settle();
    press("Prev");
  };
  renderWithTexts(framed({ layout }));
  await answer("meal", "eggs");
  await answer("time", "8:00");
  vi.setSystemTime(new Date("2024-03-06T12:30"));
  await answer("meal", "pasta");
  const [first] = platform.named("updateUserDispatch");
  expect(JSON.parse(first!.variables.data)).toMatchObject({ meal: "eggs", time: "8:00" });
  expect(created().map(([, { meal }]) => meal)).toEqual(["eggs", "pasta"]);
});

test("who saves a wizard at its last fields and changes one of them corrects the whole answer", async () => {
  const layout = readLayout({
    pages: [{ rows: [{ cols: [field("meal")] }] }, { rows: [{ cols: [field("drink"), end] }] }],
  });
  renderWithTexts(framed({ layout }));
  await type("meal", "eggs");
  press("Next");
  for (const drink of ["tea", "coffee"]) {
    await type("drink", drink);
    await save();
  }
  expect(created()).toEqual([["2024-03-06", expect.objectContaining({ meal: "eggs", drink: "tea" })]]);
  const [change] = platform.named("updateUserDispatch");
  expect(JSON.parse(change!.variables.data)).toMatchObject({ meal: "eggs", drink: "coffee" });
});

test.each([
  { kind: "entry", cell: end },
  { kind: "post without a tracker", cell: { tile: "compute", behaviors: [{ behavior: "dispatch" }] } },
])("each chosen day has its own answers, and keeps what was begun there: $kind", async ({ cell }) => {
  const layout = readLayout({ rows: [{ cols: [field("meal"), cell] }] });
  const { rerender } = renderWithTexts(framed({ layout, date: "2024-03-04" }));
  await type("meal", "eggs");
  rerender(framed({ layout, date: "2024-03-05" }));
  expect(await screen.findByLabelText("meal")).toHaveProperty("value", "");
  await type("meal", "soup");
  await save();
  rerender(framed({ layout, date: "2024-03-04" }));
  expect(await screen.findByLabelText("meal")).toHaveProperty("value", "eggs");
  await save();
  expect(created()).toEqual([
    ["2024-03-06", { meal: "soup" }],
    ["2024-03-06", { meal: "eggs" }],
  ]);
});

test("what another window enters in the form stands here, too, and is over once it has saved that", async () => {
  const layout = onePage(dietChooser, field("meal"), field("drink"));
  renderWithTexts(framed({ layout, date: "today" }));
  const [meal] = await screen.findAllByRole("textbox");
  await settle();
  meal!.focus();
  await type("meal", "eggs");
  const other = formDraft(layout, "meals")!;
  other.keep({ meal: "eggs", drink: "tea", diet: "Hearty" }, other.answer!);
  await settle();
  const shown = () => screen.getAllByRole<HTMLInputElement>("textbox").map(({ value }) => value);
  expect(shown()).toEqual(["eggs", "tea"]);
  expect(screen.getByRole("button", { name: "Hearty" })).toBeTruthy();
  expect(document.activeElement).toBe(meal);
  await type("meal", "soup");
  expect(shown()).toEqual(["soup", "tea"]);
  formDraft(layout, "meals")!.finish();
  await settle();
  expect(shown()).toEqual(["", ""]);
});

test("what was answered before its question went isn't sent", async () => {
  const drink = field("drink", "values.meal is 'soup'");
  const sugar = field("sugar", "values.drink is 'tea'");
  renderWithTexts(framed({ layout: onePage(field("meal"), drink, sugar) }));
  await type("meal", "soup");
  await type("drink", "tea");
  await type("sugar", "two");
  await type("meal", "bread");
  expect(screen.queryByRole("textbox", { name: "sugar" })).toBeNull();
  await save();
  expect(created()).toEqual([["2024-03-06", { meal: "bread" }]]);
});

test("questions and results can depend on what a coach wrote in a field that is only for coaches", async () => {
  const reckoning = { ...end, expressions: [{ text: "phase * 100", key: "calories" }] };
  const cols = [field("phase", "user is admin"), field("meal", "values.phase is 2"), reckoning];
  renderWithTexts(framed({ layout: readLayout({ rows: [{ cols }] }), shared: { phase: 2 } }));
  await type("meal", "soup");
  expect(screen.queryByRole("textbox", { name: "phase" })).toBeNull();
  await save();
  expect(created()).toEqual([["2024-03-06", { phase: 2, meal: "soup", calories: 200 }]]);
});

test("fields that are named by numbers are asked and saved, also beside one whose condition is no text", async () => {
  const numbered = (title: string, form: object) => ({ tile: "field", title, form });
  const diet = { tile: "chooser", name: 0, chooser: [{ title: "Light" }] };
  const layout = onePage(
    diet,
    numbered("meal", { property: 1 }),
    numbered("cups", { property: 2, default: "3", condition: "values.1 exists" }),
    numbered("drink", { property: "drink", condition: { text: "values.1 exists" } }),
  );
  renderWithTexts(framed({ layout, date: "2024-03-06" }));
  await type("meal", "soup");
  await save();
  expect(created()).toEqual([["2024-03-06", { 0: "Light", 1: "soup", 2: "3" }]]);
});

test("a field that was emptied again is no answer: not for the next question, the way on or the result", async () => {
  const drink = field("drink", "values.meal exists");
  const config = { nextRules: [{ rule: "values.meal exists" }] };
  const result = {
    ...end,
    rules: [{ text: "values.note exists", key: "noted", success: "yes", fail: "no" }],
  };
  const layout = readLayout({
    pages: [
      { rows: [{ cols: [field("note"), field("meal"), drink] }], config },
      { rows: [{ cols: [result] }] },
    ],
  });
  renderWithTexts(framed({ layout }));
  const isOpen = () => [
    screen.queryByRole("textbox", { name: "drink" }) !== null,
    !screen.getByRole<HTMLButtonElement>("button", { name: "Next" }).disabled,
  ];
  await type("meal", "soup");
  expect(isOpen()).toEqual([true, true]);
  await type("meal", "");
  expect(isOpen()).toEqual([false, false]);
  await type("note", "spicy");
  await type("note", "");
  await type("meal", "bread");
  press("Next");
  await settle();
  expect(created()).toMatchObject([["2024-03-06", { meal: "bread", noted: "no" }]]);
});

test("a rule that asks for more than the empty text holds people back until they type", async () => {
  const name = field("name");
  const rows = [
    { cols: [{ ...name, form: { ...name.form, default: "" } }, field("why", "values.name is ''")] },
  ];
  const config = { nextRules: [{ rule: "values.name not ''" }] };
  const layout = readLayout({ pages: [{ rows, config }, { rows: [{ cols: [end] }] }] });
  renderWithTexts(framed({ layout }));
  const isHeldBack = () => [
    screen.queryByRole("textbox", { name: "why" }) !== null,
    screen.getByRole<HTMLButtonElement>("button", { name: "Next" }).disabled,
  ];
  await screen.findByRole("textbox", { name: "name" });
  await settle();
  expect(isHeldBack()).toEqual([true, true]);
  await type("name", "Ada");
  expect(isHeldBack()).toEqual([false, false]);
  await type("name", "");
  expect(isHeldBack()).toEqual([true, true]);
});

test("a wizard doesn't leave a date behind that is none", async () => {
  const layout = readLayout({
    pages: [{ rows: [{ cols: [{ ...field("when"), tile: "date" }] }] }, { rows: [{ cols: [end] }] }],
  });
  renderWithTexts(framed({ layout }));
  const box = await screen.findByRole("textbox", { name: "when" });
  box.focus();
  await type("when", "31.02.2026");
  fireEvent.blur(box);
  press("Next");
  await settle();
  expect(created()).toEqual([]);
  expect(screen.getByRole("textbox", { name: "when" })).toHaveProperty("value", "31.02.2026");
});

test("the way back in a wizard is free, and what was half typed waits where it was", async () => {
  const when = { ...field("when"), tile: "date" };
  const layout = readLayout({
    pages: [field("meal"), when, end].map((cell) => ({ rows: [{ cols: [cell] }] })),
  });
  renderWithTexts(framed({ layout }));
  await type("meal", "eggs");
  press("Next");
  await type("when", "31.02.2026");
  fireEvent.blur(screen.getByRole("textbox", { name: "when" }));
  press("Prev");
  await type("meal", "soup");
  press("Next");
  const box = screen.getByRole("textbox", { name: "when" });
  expect(box).toHaveProperty("value", "31.02.2026");
  press("Next");
  await settle();
  expect(created()).toEqual([]);
  fireEvent.change(box, { target: { value: "28.02.2024" } });
  fireEvent.blur(box);
  press("Next");
  await settle();
  expect(created()).toMatchObject([["2024-03-06", { meal: "soup", when: "2024-02-28" }]]);
});

test("a date that is none doesn't stand in the next day's form", async () => {
  const layout = onePage({ ...field("when"), tile: "date" });
  const { rerender } = renderWithTexts(framed({ layout, date: "2024-03-04" }));
  await type("when", "31.02.2026");
  fireEvent.blur(screen.getByRole("textbox"));
  rerender(framed({ layout, date: "2024-03-05" }));
  expect(screen.getByRole("textbox")).toHaveProperty("value", "");
});

test("a weight that was saved, or is another day's, doesn't stay in its box", async () => {
  const template = { set: [{ title: "Weight", $api: "kg", $capture: { as: "convert", unit: "mass" } }] };
  const popup = { $data: { source: [{ value: "squats", display: "Squats", $template: "set" }] } };
  const layout = onePage({ tile: "generate", generate: { popup, template, seed: ["squats"] } });
  const { rerender } = renderWithTexts(framed({ layout, date: "2024-03-04" }));
  const box = () => screen.findByRole<HTMLInputElement>("textbox");
  const enter = async () => fireEvent.change(await box(), { target: { value: "80" } });
  await enter();
  await save();
  expect((await box()).value).toBe("");
  await enter();
  rerender(framed({ layout, date: "2024-03-05" }));
  expect((await box()).value).toBe("");
});

test("groups that are there from the start are there again for another day, and after a draft was discarded", async () => {
  const generate = {
    popup: {
      title: "Exercise",
      $data: { source: [{ value: "squats", display: "Squats", $template: "set" }] },
    },
    template: { set: [{ title: "Times", $api: "{metric}_{index}", $capture: { as: "text" } }] },
    seed: ["squats"],
  };
  const layout = onePage({ tile: "generate", generate });
  const { rerender } = renderWithTexts(framed({ layout, date: "2024-03-04" }));
  expect(await screen.findByText("Squats")).toBeTruthy();
  await settle();
  rerender(framed({ layout, date: "2024-03-05" }));
  await settle();
  expect(screen.queryByText("Squats")).toBeTruthy();
  await type("Times", "12");
  rerender(framed({ layout, date: "2024-03-04" }));
  rerender(framed({ layout, date: "2024-03-05" }));
  expect(await screen.findByRole("textbox", { name: "Times" })).toHaveProperty("value", "12");
  press("Discard changes");
  await settle();
  expect(screen.getByRole("textbox", { name: "Times" })).toHaveProperty("value", "");
});

test("the next answer has nothing of the groups that were added to the one before", async () => {
  const source = ["squats", "bench"].map((value) => ({ value, display: value, $template: "set" }));
  const sets = { title: "Sets", $api: "{metric}_{index}", default: "3", $capture: { as: "text" } };
  const generate = { popup: { $data: { source } }, template: { set: [sets] } };
  renderWithTexts(framed({ layout: onePage({ tile: "generate", generate }) }));
  for (const { value } of source) {
    fireEvent.click(await screen.findByRole("button", { name: "Add" }));
    fireEvent.click(await screen.findByRole("button", { name: value }));
    await screen.findByRole("textbox", { name: "Sets" });
    await settle();
    await save();
  }
  const { $template, ...second } = created()[1]![1];
  expect(second).toEqual({ bench_1: "3" });
});

test("what somebody adds in a field of a group stands there, and is saved by its own name", async () => {
  const attribute = { $data: { source: [{ value: "St. John's", display: "Herbs" }] } };
  const $capture = { as: "dynamic", schema: { attribute, value: { title: "Cups", default: 2 } } };
  const popup = { $data: { source: [{ value: "tea", display: "Tea", $template: "day" }] } };
  const generate = { popup, template: { day: [{ $api: "{metric}", $capture }] }, seed: ["tea"] };
  // An entry's form keeps the values, too, by their paths.
  let kept: Record<string, unknown> = {};
  const updateShared = (path: string, value: unknown) => {
    kept = setPath(kept, path, value);
  };
  renderWithTexts(framed({ layout: onePage({ tile: "generate", generate }), updateShared }));
  await vi.waitFor(() => expect(screen.getAllByRole("button", { name: "Add" })).toHaveLength(2), 10_000);
  fireEvent.click(screen.getAllByRole("button", { name: "Add" })[0]!);
  fireEvent.click(await screen.findByRole("button", { name: "Herbs" }));
  expect(await screen.findByRole("textbox", { name: "Cups" })).toHaveProperty("value", "2");
  await save();
  for (const values of [created()[0]![1], kept]) {
    expect(Object.keys(values)).toContainEqual(expect.stringMatching(/^St. John's-\d\d$/));
  }
});

test("a form is read by those whom its page names, though another level was chosen elsewhere meanwhile", async () => {
  const $options = { security: { setting: "private" } };
  const schemaText = JSON.stringify({ properties: {}, $options });
  platform.answers.tracker = { trackers: [{ id: "t1", name: "Diary", schemaText }] };
  renderWithTexts(framed({ layout: onePage(field("meal")) }));
  expect(await screen.findByText(/^Only you/)).toBeTruthy();
  rememberLevel("t1", "org");
  await type("meal", "eggs");
  await save();
  expect(platform.named("createUserDispatch").map(({ variables }) => variables.security)).toEqual([
    "private",
  ]);
});
