/*
 * Renders a page with four kinds of cells and checks which of their buttons can be pressed. On a
 * page about nobody or oneself all of them can. On somebody else's, only the task that has an
 * entry in the store and the one whose tracker asks whom it is for are left.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { renderWithTexts } from "../../locales/renderWithTexts";
import LayoutDocumentView from "../host/LayoutDocumentView";
import { readLayout } from "../layouts/readLayout";

const connect = { source: "$store" };
const task = (title: string, tracker: string) => ({ title, action: "open", filter: { tracker } });
const cells = [
  {
    tile: "dashboard",
    dashboard: { single: true },
    connect: [{ ...connect, title: "Move", apply: "size(ls)", state: "result > 9" }],
  },
  {
    tile: "tasks",
    connect,
    tasks: [task("Drink", "water"), task("Sleep", "sleep"), { title: "Advise", tracker: "advice" }],
  },
  { tile: "schedule", connect, fixed: [{ title: "Weigh in", tracker: "weight" }] },
  {
    tile: "marker",
    title: "Lunch",
    connect: { ...connect, match: { metric: "meal", value: "lunch" } },
    marker: { condition: "true", prescription: "targets", dispatch: { data: { meal: "lunch" } } },
  },
];
const when = "2024-03-06";
/**
 * There is an entry for water and none for sleep, which is what sets "Drink" apart from "Sleep" on
 * somebody else's page.
 */
const entries = [
  { id: "d1", when, trackerHandle: "water" },
  { id: "d2", when, trackerId: "targets", data: '{"lunchShowAlways":true}' },
].map((entry) => Dispatch.fromTransport<Dispatch>(entry));

const names = ["Move", "Drink", "Sleep", "Advise", "Weigh in", "Lunch"];

// The contexts are functions because this table is built before `fakeSession` runs, and the user's
// id is to be read after it.
test.each([
  { about: "nobody", context: () => undefined, offered: names },
  { about: "oneself", context: () => AppContext.userId, offered: names },
  { about: "somebody else", context: () => "ann", offered: ["Drink", "Advise"] },
])("what one can press on a page about $about", async ({ context, offered }) => {
  fakeSession();
  // Its entries ask whom they are for.
  const advice = {
    __typename: "Tracker",
    id: "advice",
    schemaText: '{"$options":{"userDirectory":"enabled"}}',
  };
  // Every other tracker query is answered with an empty list.
  fakePlatform({ tracker: ({ variables }) => ({ trackers: variables.query === "@advice" ? [advice] : [] }) });
  const layout = readLayout({ rows: [{ cols: cells }] });
  renderWithTexts(
    <LayoutDocumentView layout={layout} context={context()} date={when} dispatchStore={entries} />,
  );
  await screen.findByText("Weigh in");
  const isOffered = (name: string) =>
    screen.queryAllByRole("button", { name: new RegExp(name) }).some((button) => button.matches(":enabled"));
  // Waits, because on somebody else's page "Advise" is offered only once its tracker has been
  // loaded. Filtering `names` fixes the order, whatever it is on the page.
  await waitFor(() => expect(names.filter(isOffered)).toEqual(offered));
});
