import { act, fireEvent, render, screen } from "@testing-library/react";
import { IntlProvider } from "react-intl";
import { MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { Role } from "../../core/support/records/Role";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import type { WizardPage } from "../LayoutDocument";
import { readLayout } from "../layouts/readLayout";
import LayoutDocumentView, { type LayoutDocumentViewProps } from "./LayoutDocumentView";
import { PageState } from "./PageState";
import { PageContext, usePage } from "./usePage";
import { nextWizardPage } from "./wizardSteps";

beforeEach(() => {
  fakeSession();
});

afterEach(() => signedOut.send());

const framed = (props: LayoutDocumentViewProps) => (
  <MemoryRouter>
    <IntlProvider locale="en" onError={() => {}}>
      <LayoutDocumentView id="p1" {...props} />
    </IntlProvider>
  </MemoryRouter>
);
const textOf = ({ textContent }: Element) => textContent;
const table = (title: string, text: string) => ({ tile: "simpleTable", title, data: { rows: [[text]] } });

const draws: Record<string, number> = {};
function Reader({ name }: { name: string }) {
  const [value] = usePage(({ shared, data }) => [shared[name], data.week]);
  draws[name] = (draws[name] ?? 0) + 1;
  return `${name} ${value} `;
}

test("a cell is drawn again for what it reads, and for nothing else", () => {
  const page = new PageState({ shared: { mood: 3, sleep: 8 } });
  const { container } = render(
    <PageContext value={page}>
      <Reader name="mood" />
      <Reader name="sleep" />
    </PageContext>,
  );
  act(() => page.setShared("mood", 5));
  act(() => page.setShared("other", 1));
  expect(container.textContent).toBe("mood 5 sleep 8 ");
  expect(draws).toEqual({ mood: 2, sleep: 1 });
  act(() => page.setData("week", { ls: [], e: {} }));
  expect(draws).toEqual({ mood: 3, sleep: 2 });
});

test("a page asks about its user and its day, and drops what comes for a day that it has left", async () => {
  const answers: (() => void)[] = [];
  const platform = fakePlatform({
    dispatchData: () =>
      new Promise((resolve) => answers.push(() => resolve({ dispatches: fakeDispatchPage("d1") }))),
  });
  const onData = vi.fn();
  const layout = readLayout({
    dataSources: [{ id: "week", query: ["given user [$CONTEXT]", "from $date"], granularity: "isoWeek" }],
  });
  const props = { layout, context: "u1", onData };
  const { rerender } = render(framed({ ...props, date: "2024-03-06" }));
  await vi.waitFor(() => expect(answers).toHaveLength(1));
  rerender(framed({ ...props, date: "2024-03-08" }));
  rerender(framed({ ...props, date: "2024-03-13" }));
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  expect(platform.requests.map(({ variables }) => variables.query)).toEqual([
    "given user [u1] from 2024-03-04",
    "given user [u1] from 2024-03-11",
  ]);
  await act(async () => {
    for (const answer of answers) answer();
  });
  await vi.waitFor(() => expect(onData).toHaveBeenCalled());
  expect(onData.mock.calls.map(([, source, meta]) => [source.id, meta.date])).toEqual([
    ["week", "2024-03-11"],
  ]);
});

test.each([[["all"]], [["all", "from $date"]]])(
  "on another day one can still enter what belongs to %s",
  async (queries) => {
    const platform = fakePlatform({ dispatchData: { dispatches: fakeDispatchPage("d1") } });
    const layout = readLayout({
      dataSources: queries.map((query) => ({ id: query, query })),
      rows: [{ cols: [{ tile: "tasks", connect: { source: "all" }, tasks: [{ title: "Drink" }] }] }],
    });
    const isOpen = () => expect(screen.getByText("Drink").closest("[inert]")).toBeNull();
    const { rerender } = render(framed({ layout, date: "2024-03-06" }));
    await screen.findByText("Drink");
    await vi.waitFor(isOpen);
    rerender(framed({ layout, date: "2024-03-07" }));
    await vi.waitFor(isOpen);
    await vi.waitFor(() => expect(platform.requests).toHaveLength(2 * queries.length - 1));
  },
);

test("a cell whose condition couldn't be asked comes as soon as the server answers", async () => {
  let isUp = false;
  const platform = fakePlatform({
    dataStore: () => {
      if (!isUp) return new Response("", { status: 500 });
      return { dataStore: { entries: [{ text: '"vegan"' }] } };
    },
  });
  const cell = { ...table("Menu", "Beans"), condition: "attribute.diet is 'vegan'" };
  render(framed({ layout: readLayout({ rows: [{ cols: [cell] }] }) }));
  await vi.waitFor(() => expect(platform.requests.length).toBeGreaterThan(0));
  isUp = true;
  window.dispatchEvent(new Event("online"));
  expect(await screen.findByText("Beans")).toBeTruthy();
});

test("while a screen doesn't know its dispatches, nothing looks as if it were still to be done", async () => {
  const tasks = { tile: "tasks", connect: { source: "$store" }, tasks: [{ title: "Drink" }] };
  const layout = readLayout({ rows: [{ cols: [table("One", "there"), tasks] }] });
  const { rerender } = render(framed({ layout, dispatchStore: null }));
  await screen.findByText("there");
  expect(screen.queryByText("Drink")).toBeNull();
  rerender(framed({ layout, dispatchStore: [] }));
  expect((await screen.findByText("Drink")).closest("[inert]")).toBeNull();
});

test.each([
  { does: "refuses", answer: () => Response.json({ errors: [{ message: "Unknown word" }] }) },
  { does: "takes long over", answer: () => new Promise(() => {}) },
])(
  "a dashboard's cards can be tapped while the platform $does the question of another one",
  async ({ answer }) => {
    fakePlatform({
      dispatchData: ({ variables }) =>
        variables.query.includes("sleep") ? answer() : { dispatches: fakeDispatchPage() },
    });
    const card = (source: string) => ({ source, title: source, apply: "size(ls)", state: "result > 0" });
    const layout = readLayout({
      dataSources: ["drink", "sleep"].map((id) => ({ id, query: `current user, ${id}` })),
      rows: [
        {
          cols: [{ tile: "dashboard", dashboard: { single: true }, connect: [card("drink"), card("sleep")] }],
        },
      ],
    });
    render(framed({ layout, date: "today" }));
    const drink = await screen.findByText("drink");
    await vi.waitFor(() => expect(drink.closest("[inert]")).toBeNull());
  },
);

test("what an org got wrong costs its own place", async () => {
  const log = vi.spyOn(console, "log").mockReturnValue();
  const layout = readLayout({
    page: "My page",
    dataSources: [null, { id: 5 }, { query: "all" }],
    rows: [
      null,
      { cols: "none" },
      {
        cols: [
          7,
          {},
          { tile: "constructor" },
          { tile: "simpleTable", title: "Broken", data: "rows" },
          { tile: "simpleTable", title: ["a"] },
          { ...table("Hidden", "x"), condition: "user is" },
          { tile: "compute", options: null },
          table("Whole", "Still here"),
        ],
      },
    ],
  });
  render(framed({ layout }));
  expect(await screen.findByText("Still here")).toBeTruthy();
  expect(screen.getAllByRole("alert")).toHaveLength(2);
  expect(screen.queryByText("Hidden")).toBeNull();
  await vi.waitFor(() => expect(log).toHaveBeenCalledWith("constructor not available as component"));
});

test.each<{ when: string; middle: string[]; next: number }>([
  { when: "the next one may show", middle: ["values.a == 1", ""], next: 1 },
  { when: "the next one may not", middle: ["values.a == 2", "values.a == 1"], next: 2 },
  { when: "none may: the last one always does", middle: ["values.a == 2", "values.a == 2"], next: 3 },
])("a wizard goes on where $when", ({ middle, next }) => {
  const showing = (rule: string): WizardPage => ({ config: { showPage: [{ rule }] } });
  const pages = [{}, ...middle.map(showing), showing("values.a == 2")];
  expect(nextWizardPage(pages, 0, { a: 1 })).toBe(next);
});

test("a wizard lets on who has filled in what it asks for, and counts the seconds", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  const updateShared = vi.fn();
  const layout = readLayout({
    pages: [
      { rows: [{ cols: [table("One", "first")] }], config: { nextRules: [{ rule: "values.name exists" }] } },
      { rows: [{ cols: [table("Two", "second")] }] },
    ],
  });
  const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
  const next = () => screen.getByRole("button", { name: "Next" });
  const { unmount } = render(framed({ layout, updateShared }));
  await pass(0);
  expect(next()).toHaveProperty("disabled", true);
  unmount();

  render(framed({ layout, updateShared, shared: { name: "Ann" } }));
  await pass(0);
  expect(screen.getByText("first")).toBeTruthy();
  await pass(12_400);
  fireEvent.click(next());
  await pass(0);
  expect(screen.getByText("second")).toBeTruthy();
  expect(updateShared).toHaveBeenCalledWith("timePage0", 12);
});

test("a page follows the values of its screen, except those that were entered in it", async () => {
  const field = (title: string) => ({ tile: "field", title, form: { property: title } });
  const layout = readLayout({ rows: [{ cols: [field("name"), field("town")] }] });
  const { rerender } = render(framed({ layout, shared: { name: "Ann", town: "Ystad" } }));
  const box = (name: string) => screen.findByRole("textbox", { name });
  fireEvent.change(await box("name"), { target: { value: "Anna" } });
  rerender(framed({ layout, shared: { name: "Bea", town: "Lund" } }));
  expect(await box("town")).toHaveProperty("value", "Lund");
  expect(await box("name")).toHaveProperty("value", "Anna");
});

test("a page that stays open past midnight asks about the new day", async () => {
  vi.useFakeTimers({ now: new Date("2024-03-06T23:59:30") });
  const platform = fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  render(framed({ layout: readLayout({ dataSources: [{ id: "day", query: "from $date" }] }) }));
  await act(() => vi.advanceTimersByTimeAsync(61_000));
  expect(platform.requests.map(({ variables }) => variables.query)).toEqual([
    "from 2024-03-06",
    "from 2024-03-07",
  ]);
});

test("what can't be charged is kept from buyers and told to admins, and the rest is sold", async () => {
  const options = {
    account: "calls",
    currency: "eur",
    stripeKey: "pk",
    tracker: "5457501a-3bd1-2449-945e-a30f1c0ffee0",
  };
  const products = [{ label: "Course", amount: 450 }, { label: "Call" }];
  const shop = (title: string, given: object) => ({ tile: "stripe", title, products, options: given });
  const layout = readLayout({
    rows: [{ cols: [shop("Whole", options), shop("Lacking", { ...options, account: "" })] }],
  });
  const show = async (role: string) => {
    AppContext.role = role;
    const { unmount } = render(framed({ layout }));
    await screen.findByRole("button", { name: "Course €450.00" });
    const seen = [screen.queryAllByRole("button").length, screen.queryAllByRole("alert").map(textOf)];
    unmount();
    return seen;
  };
  expect(await show("user")).toEqual([1, []]);
  expect(await show(Role.Admin)).toEqual([
    1,
    [expect.stringContaining("“products” has to be"), expect.stringContaining("Missing: options.account")],
  ]);
});

test("a grid of people is empty where the platform leaves the empty list out", async () => {
  fakePlatform({
    users: { users: { pageInfo: null } },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  const grid = { tile: "grid", title: "My clients", grid: { users: "all users", dispatches: "all" } };
  render(framed({ layout: { rows: [{ cols: [grid] }] } }));
  await vi.waitFor(() => expect(document.querySelector(".people-grid")?.childElementCount).toBe(0));
});
