import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test, vi } from "vitest";
import { trackerSeeds } from "../../../sandbox/seed/trackers";
import { AppContext } from "../../core/server/AppContext";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { SessionService } from "../../core/server/SessionService";
import type { TrackerOptions } from "../../dispatch/trackers/TrackerOptions";
import english from "../../locales/en.json";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { followBackKey } from "../../ui/dialogs/backKey";
import DispatchEditor from "./DispatchEditor";

const idOf = (digit: number) => `0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6${digit}`;
const entry = (digit: number, name: string) => ({
  id: idOf(digit),
  name,
  displayName: name,
  handle: name.toLowerCase(),
  icon: "far fa-star",
});
const walk = entry(1, "Walk");

let options: TrackerOptions = {};
let properties = {};

beforeEach(() => {
  localStorage.clear();
  fakeSession("web");
  AppContext.orgName = "Willow";
  const session = SessionService.Instance;
  const lanes = [entry(5, "News"), entry(6, "Recipes")];
  vi.spyOn(session, "getTrackerList").mockReturnValue([walk, entry(2, "Meal"), entry(3, "Sleep")] as never);
  vi.spyOn(session, "getTrackerLinks").mockReturnValue([{ entityId: idOf(2) }] as never);
  vi.spyOn(session, "getSwimlaneAsPost").mockReturnValue(lanes as never);
  vi.spyOn(session, "getSwimlaneList").mockReturnValue(lanes as never);
  fakePlatform({
    tracker: ({ variables }: FakeRequest) => ({
      trackers: [
        {
          __typename: "Tracker",
          ...walk,
          id: variables.query.replace("id:", ""),
          status: "",
          color: "",
          displayFormat: "",
          serviceName: "",
          description: "",
          createdAt: "",
          updatedAt: "",
          schemaText: JSON.stringify({ description: "How far?", properties, $options: options }),
        },
      ],
    }),
    users: { users: { __typename: "UserConnection", entries: [], pageInfo: null, elapsedTime: 0 } },
  });
});

const texts = () =>
  [...document.querySelectorAll("button, [role=button], h3, [id$=-label], textarea")].map(
    (element) =>
      element.getAttribute("placeholder") ?? element.getAttribute("aria-label") ?? element.textContent,
  );

type Case = { given: TrackerOptions; shows?: string[]; hides?: string[] };
const cases: Case[] = [
  { given: {}, shows: ["TODAY", "Walk", "Say something...", "Heading or text", "Require response"] },
  { given: {}, shows: ["User directory", "Meal", "News"], hides: ["Participants", "Privacy", "Sleep"] },
  { given: { body: "none" }, hides: ["Say something..."] },
  { given: { blocks: [{ placeholder: "What did you see?" }] }, hides: ["Say something..."] },
  { given: { dateConfig: "date-time" }, shows: ["Time of day"], hides: ["TODAY"] },
  { given: { dateConfig: "date-time-active" }, shows: ["Time of day"], hides: ["TODAY"] },
  { given: { dateConfig: "readonly" }, shows: ["TODAY"], hides: ["Time of day"] },
  { given: { dateConfig: "choice" }, shows: ["Yesterday", "Today"] },
  {
    given: { dateConfig: "choice", dateConfigDetail: ["-1 w", "+1 d", "+2 d", "some day"] },
    shows: ["Last week", "Tomorrow", "2 days"],
    hides: ["Today"],
  },
  {
    given: { security: { setting: "org", min: "org", max: "admin" } },
    shows: ["Privacy", "Willow", "Private", "Admin only"],
    hides: ["Public"],
  },
  { given: { security: { setting: "org" } }, shows: ["Public", "Private"], hides: ["Admin only"] },
  { given: { security: { setting: "disabled" } }, hides: ["Privacy"] },
  { given: { trackerSelection: "none" }, hides: ["Meal", "Sleep"] },
  { given: { trackerSelection: "linked", trackers: ["sleep"] }, shows: ["Sleep"], hides: ["Meal"] },
  { given: { swimlaneSelection: "none" }, hides: ["News", "Recipes"] },
  { given: { swimlaneSelection: "linked", swimlanes: ["recipes"] }, shows: ["Recipes"], hides: ["News"] },
  {
    given: { swimlaneSelection: "selected", swimlaneApply: "news", swimlanes: [] },
    shows: ["News"],
    hides: ["Recipes"],
  },
  { given: { userDirectory: "hide" }, hides: ["User directory"] },
  { given: { userDirectory: "rule", userCondition: "user is admin" }, hides: ["User directory"] },
  { given: { userDirectory: "dropdown", userQuery: "all users" }, shows: ["Choose user"] },
  { given: { requireResponse: "hide" }, hides: ["Require response"] },
  { given: { requireResponse: "enabled", requireResponseApply: "confirm" }, shows: ["Confirm"] },
  { given: { participants: { setting: "available" } }, shows: ["Participants"] },
  {
    given: { linkedDispatch: { action: "open", message: "To the invitation" } },
    shows: ["To the invitation"],
  },
  { given: { toolbar: "media" }, shows: ["Add file"], hides: ["Heading or text"] },
  { given: { toolbar: "hide" }, hides: ["Heading or text", "Add file"] },
  // What the editor leaves to others.
  { given: { emptyValues: "hide", edit: { author: true, user: false } }, shows: ["Walk"] },
];

test.each(cases)("a tracker's options $given", async ({ given, shows = [], hides = [] }) => {
  options = given;
  renderWithTexts(<DispatchEditor open opts={{ tracker: walk.id, linkedId: idOf(9) }} />, english);
  await screen.findByText("How far?");
  await userEvent.click(screen.getByRole("button", { name: "Options" }));
  await screen.findByRole("button", { name: "Add attachment" });
  await waitFor(() => expect(shows.filter((text) => !texts().includes(text))).toEqual([]));
  expect(texts().filter((text) => hides.includes(text ?? ""))).toEqual([]);
});

test("whoever submits nothing is led to the text", async () => {
  const close = vi.fn();
  renderWithTexts(<DispatchEditor open opts={{}} close={close} />, english);
  const submit = await screen.findByRole("button", { name: "Submit" });
  await userEvent.click(submit);
  expect(close).not.toHaveBeenCalled();
  await userEvent.keyboard("Hello");
  expect(screen.getByRole("textbox", { name: "Say something..." })).toHaveProperty("value", "Hello");
  await userEvent.click(submit);
  expect(close).toHaveBeenCalledWith("save", undefined);
});

const pressBackKey = () => act(async () => void document.dispatchEvent(new Event("backbutton")));

test("the back key leads from the directory to the text, and leaves where nothing came of the search", async () => {
  followBackKey();
  const close = vi.fn();
  renderWithTexts(<DispatchEditor open opts={{ default: "off" }} close={close} />, english);
  await userEvent.click(await screen.findByRole("button", { name: "Options" }));
  await userEvent.click(await screen.findByRole("button", { name: "User directory" }));
  await userEvent.type(await screen.findByRole("textbox", { name: "Search by Name" }), "Yuki");
  await pressBackKey();
  expect(screen.queryByRole("textbox", { name: "Search by Name" })).toBeNull();
  expect(close).not.toHaveBeenCalled();
  await pressBackKey();
  expect(close).toHaveBeenCalledOnce();
});

test("the back key asks before it drops a word that its field hands on only when it is left", async () => {
  followBackKey();
  properties = { dish: { title: "Dish", $capture: { as: "autocomplete", options: { soup: "Soup" } } } };
  const close = vi.fn();
  renderWithTexts(<DispatchEditor open opts={{ tracker: walk.id }} close={close} />, english);
  await userEvent.type(await screen.findByRole("combobox", { name: "Dish" }), "Stew");
  // The first press closes its choices.
  await pressBackKey();
  expect(screen.queryByText("Keep editing")).toBeNull();
  await pressBackKey();
  await screen.findByText("Keep editing");
  expect(close).not.toHaveBeenCalled();
  properties = {};
});

test("who keeps editing after the back key has asked goes on where it found them", async () => {
  followBackKey();
  renderWithTexts(<DispatchEditor open />, english);
  const text = await screen.findByRole("textbox", { name: "Say something..." });
  await userEvent.type(text, "Hello");
  await pressBackKey();
  act(() => screen.getByText("Keep editing").click());
  expect(document.activeElement).toBe(text);
});

test("a start that is typed takes no end with it that it passes on the way", async () => {
  renderWithTexts(<DispatchEditor open opts={{ features: { time: "on" } }} />, english);
  const start = await screen.findByLabelText<HTMLInputElement>("Start");
  const end = screen.getByLabelText<HTMLInputElement>("End");
  const type = (field: HTMLInputElement, ...values: string[]) => {
    for (const value of values) fireEvent.change(field, { target: { value } });
    fireEvent.blur(field);
  };
  type(end, "17:00");
  type(start, "21:00", "09:00");
  expect([start.value, end.value]).toEqual(["09:00", "17:00"]);
});

test("the demo's trackers leave no option untried", () => {
  const used = new Set(trackerSeeds.flatMap((seed) => Object.keys(seed.options ?? {})));
  const tried = new Set(cases.flatMap(({ given }) => Object.keys(given)));
  expect([...used].filter((option) => !tried.has(option))).toEqual([]);
});

test("whoever chooses a day, a stream or people in the middle of a text writes on, and types a time that they ask for", async () => {
  options = {};
  renderWithTexts(<DispatchEditor />);
  const user = userEvent.setup();
  const text = (await screen.findAllByRole("textbox")).at(-1)!;
  await user.type(text, "One");
  const press = (name: string | RegExp) => {
    const button = screen.getByRole("button", { name });
    fireEvent.pointerDown(button, { pointerType: "mouse", pressure: 0.5 });
    act(() => button.focus());
    fireEvent.click(button);
  };
  press(/, 20\d\d$/);
  await user.click(await screen.findByRole("gridcell", { name: "15" }));
  await waitFor(() => expect(document.activeElement).toBe(text));
  press("Options");
  await user.click(await screen.findByRole("button", { name: "News" }));
  await user.keyboard("{Escape}");
  await waitFor(() => expect(document.activeElement).toBe(text));
  press("News");
  await user.keyboard("{Escape}");
  await waitFor(() => expect(document.activeElement).toBe(text));
  press("Options");
  await user.click(await screen.findByRole("button", { name: "User directory" }));
  await user.click(await screen.findByText("Close"));
  await waitFor(() => expect(document.activeElement).toBe(text));
  press("Time of day");
  expect(document.activeElement).toBe(screen.getByLabelText("Start"));
});
