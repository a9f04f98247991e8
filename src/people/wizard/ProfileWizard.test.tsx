import { cleanup, configure, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Outbox } from "../../core/outbox/Outbox";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { Refusal } from "../../core/server/Refusal";
import { signedOut } from "../../core/server/sessionEvents";
import { todayHere } from "../../core/support/dates/calendarDay";
import { setDateLanguage } from "../../core/support/dates/dates";
import { Platform } from "../../core/support/platform/Platform";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { UnfinishedStore } from "../../core/unfinished/UnfinishedStore";
import { renderWithTexts } from "../../locales/renderWithTexts";
// Loaded beforehand: on a busy machine that takes longer than the test itself.
import "../../dispatch/form/TrackerForm";
import "../../dispatch/service/sendEntry";
import "../../ui/forms/dates/DateField";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { TrackerService } from "../../dispatch/trackers/TrackerService";
import { ProfilePictureCache } from "../users/ProfilePictureCache";
import { closedSteps } from "./closedSteps";
import ProfileWizard from "./ProfileWizard";
import { wizardSteps } from "./wizardSteps";

vi.mock("react-easy-crop", () => ({ default: () => null }));
vi.mock("../profile/drawPicture", () => ({ drawPicture: async () => "data:image/png;base64,BBBB" }));
configure({ asyncUtilTimeout: 5000 });

const me = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
const trackerId = "2c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
const profile = { id: me, email: "ann@demo.test", first: "Ann", last: "Lee", name: "Ann", mobile: "+1 415" };
const schemaText = JSON.stringify({
  properties: { aim: { title: "Aim", $ref: "$.aim", $capture: { as: "text" } } },
  $options: { fetchData: "yes" },
});

const unset = { displayName: null, icon: null, status: null, color: null, handle: null, displayFormat: null };
const untold = { serviceName: null, description: null, createdAt: null, updatedAt: null };
const tracker = { ...unset, ...untold, id: trackerId, name: "Goals", schemaText };

beforeEach(() => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  Platform.initialize("web");
  AppContext.orgId = "3c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";
  AppContext.profile = {
    ...profile,
    dob: "1990-01-01",
    gender: "female",
    timezone: "Europe/Berlin",
    locale: "en",
  };
  AppContext.wizardComplete = false;
  LocalStore.Instance.removeObject(StorageKeys.wizardComplete);
  // Nothing unfinished is kept for nobody.
  LocalStore.Instance.setGlobalItem(StorageKeys.emailKey, profile.email);
  ProfilePictureCache.setCacheLarge(me, "data:image/png;base64,AAAA");
});

// A draft would go on in the next test.
afterEach(() => {
  vi.useRealTimers();
  localStorage.clear();
  signedOut.send();
});

const body = ["page1", "page2", "page3", "image"];
test.each([
  { settings: {}, startup: true, steps: [...body, "finish"] },
  {
    settings: { start: "w", intake: "i", edit: "e" },
    startup: true,
    steps: ["welcome", ...body, "intake", "finish"],
  },
  { settings: { start: "w", intake: "i" }, startup: false, steps: [...body, "finish"] },
  { settings: { intake: "i", edit: "e" }, startup: true, steps: [...body, "edit", "finish"] },
  {
    settings: { start: "w", intake: "i", edit: "e" },
    startup: true,
    closed: ["start", "intake"] as const,
    steps: [...body, "finish"],
  },
])("steps for $settings, at start-up: $startup, without $closed", ({ settings, startup, closed, steps }) => {
  expect(wizardSteps(settings, startup, closed)).toEqual(steps);
});

test("a step whose entries can't go where they belong is asked all the same; one whose tracker is gone isn't", async () => {
  const settings = { intake: trackerId, edit: me };
  const $options = { swimlaneSelection: "selected", swimlaneApply: "board" };
  const filed = { ...tracker, schemaText: JSON.stringify({ $options }) };
  fakePlatform({
    tracker: ({ variables }) => ({ trackers: variables.query.includes(trackerId) ? [filed] : [] }),
  });
  expect(await closedSteps(settings)).toEqual(["edit"]);
});

async function open(settings: object, onClose = vi.fn(), startup = true) {
  AppContext.options = JSON.stringify({ settings: { wizard: settings } }) as never;
  renderWithTexts(<ProfileWizard startup={startup} onClose={onClose} />);
  const user = userEvent.setup();
  const next = async () => {
    const button = await screen.findByRole("button", { name: "Next" });
    await waitFor(() => expect(button).toHaveProperty("disabled", false));
    await user.click(button);
  };
  return { user, next, onClose };
}

test("a refused profile can be saved again, but greets nobody anew, and the entry is created only once", async () => {
  let isRefused = true;
  // Described before another gender was chosen.
  AppContext.profile = { ...AppContext.profile, genderDetail: "Fluid" };
  // Another device has changed the last name meanwhile.
  let stored = { ...AppContext.profile, last: "Lee-Park" };
  const platform = fakePlatform({
    profileAndOrgs: () => ({ orgs: [], profile: stored }),
    updateProfile: ({ variables }) => {
      if (!isRefused) stored = { ...stored, ...variables };
      return { updateProfile: !isRefused };
    },
    tracker: { trackers: [tracker] },
    createUserDispatch: { createUserDispatch: { result: true, id: "d1", error: null } },
    dataStore: { dataStore: { entries: [{ text: '{"aim":"Run"}' }] } },
  });
  const { user, next, onClose } = await open({ edit: trackerId });
  const first = await screen.findByRole("textbox", { name: "First" });
  await user.clear(first);
  expect(screen.getByRole("button", { name: "Next" })).toHaveProperty("disabled", true);
  await user.type(first, "Anna");
  for (let step = 0; step < 4; step++) await next();
  const aim = await screen.findByDisplayValue("Run");
  await user.clear(aim);
  await user.type(aim, "Rest");
  await next();

  await screen.findByText("Your profile could not be saved.");
  expect(AppContext.wizardComplete).toBe(true);
  expect(AppContext.profile.first).toBe("Ann");

  isRefused = false;
  await user.click(screen.getByRole("button", { name: "Prev" }));
  expect(await screen.findByRole("textbox", { name: "Aim" })).toHaveProperty("value", "Rest");
  await next();
  await waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  expect(AppContext.profile).toMatchObject({ first: "Anna", last: "Lee-Park" });
  expect(platform.named("updateProfile")).toHaveLength(2);
  expect(AppContext.profile.genderDetail).toBeNull();
  // What is known about a member fills in a new entry, and doesn't come back over what they wrote.
  expect(platform.named("dataStore")).toHaveLength(1);
  expect(platform.named("createUserDispatch").map(({ variables }) => JSON.parse(variables.data))).toEqual([
    { aim: "Rest" },
  ]);
});

test("whoever edits their profile doesn't wait before nothing until the org's pages are read", async () => {
  fakePlatform({ wikiPage: { pages: [] } });
  await open({ finish: me }, vi.fn(), false);
  expect(screen.getByRole("dialog", { name: "Your profile" })).toBeTruthy();
});

test("a half-typed date of birth isn't passed over", async () => {
  const { user, next } = await open({});
  await next();
  const birthday = await screen.findByRole("textbox", { name: "Date of birth" });
  await user.type(birthday, "May 198");
  await next();
  expect(screen.getByText("Please enter a valid date")).toBeTruthy();
  expect(document.activeElement).toBe(birthday);
  await user.clear(birthday);
  await user.type(birthday, "14 May 1985");
  await next();
  expect(screen.queryByRole("textbox", { name: "Date of birth" })).toBeNull();
});

test("whoever goes back from the step of languages types their date of birth as a whole", async () => {
  await setDateLanguage("de");
  const { user, next } = await open({});
  await next();
  await next();
  await screen.findByRole("heading", { name: "Timezone and language" });
  await user.click(screen.getByRole("button", { name: "Prev" }));
  const birthday = await screen.findByRole("textbox", { name: "Date of birth" });
  await user.clear(birthday);
  await user.type(birthday, "14 May 1985");
  expect(birthday).toHaveProperty("value", "14 May 1985");
});

test("whoever's picture can't be stored goes on without it", async () => {
  fakePlatform({
    profileAndOrgs: { orgs: [], profile: AppContext.profile },
    updateProfile: { updateProfile: true },
    updateProfileImage: { updateProfileImage: { result: false } },
  });
  const { user, next, onClose } = await open({});
  await screen.findByRole("textbox", { name: "First" });
  for (let step = 0; step < 3; step++) await next();
  await user.click(await screen.findByRole("button", { name: "Turn the picture" }));
  await next();
  await user.click(await screen.findByRole("button", { name: "Skip" }));
  await waitFor(() => expect(onClose).toHaveBeenCalledOnce());
});

test("an entry that the server doesn't take yet arrives after the wizard was closed", async () => {
  let isRefused = true;
  const answers: boolean[] = [];
  fakePlatform({
    profileAndOrgs: { orgs: [], profile: AppContext.profile },
    updateProfile: { updateProfile: true },
    tracker: { trackers: [tracker] },
    createUserDispatch: () => {
      answers.push(!isRefused);
      return { createUserDispatch: { result: !isRefused, id: "d1", error: null } };
    },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  const { user, next, onClose } = await open({ edit: trackerId });
  await screen.findByRole("textbox", { name: "First" });
  for (let step = 0; step < 4; step++) await next();
  await user.type(await screen.findByRole("textbox", { name: "Aim" }), "Rest");
  await next();
  await waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  await waitFor(() => expect(answers).toContain(false));

  isRefused = false;
  Outbox.Instance.wake();
  await waitFor(() => expect(dispatchSender.items).toEqual([]));
  expect(answers.filter(Boolean)).toHaveLength(1);
});

/** Up to the org's own questions. */
async function openQuestions(startup = true) {
  const wizard = await open({ edit: trackerId }, vi.fn(), startup);
  await screen.findByRole("textbox", { name: "First" });
  for (let step = 0; step < 4; step++) await wizard.next();
  return wizard;
}

const answersOnDevice = () => UnfinishedStore.Instance.list().filter(({ key }) => key.includes("wizard"));

test.each([
  { when: "after a reload", isFormThere: true, sent: [{ aim: "Run and rest" }] },
  {
    when: "after a reload, where their form can't be read",
    isFormThere: false,
    sent: [{ aim: "Run and rest" }],
  },
  { when: "in one of two windows", isFormThere: true, isSentElsewhere: true, sent: [] },
])("answers go out once: $when", async ({ isFormThere, isSentElsewhere, sent }) => {
  const platform = fakePlatform({
    profileAndOrgs: { orgs: [], profile: AppContext.profile },
    updateProfile: { updateProfile: true },
    tracker: { trackers: [tracker] },
    createUserDispatch: { createUserDispatch: { result: true, id: "d1", error: null } },
    dataStore: { dataStore: { entries: [{ text: '{"aim":"Run"}' }] } },
  });
  const { user } = await openQuestions();
  await user.type(await screen.findByDisplayValue("Run"), " and rest");
  cleanup();
  UnfinishedStore.Instance.flush();
  UnfinishedStore.Instance.follow();
  vi.setSystemTime(Date.now() + 24 * 60 * 60_000);

  if (!isFormThere) vi.spyOn(TrackerService.Instance, "item").mockRejectedValue(new Refusal("Not now"));
  const { next, onClose } = await openQuestions();
  if (isFormThere) await screen.findByDisplayValue("Run and rest");
  if (isSentElsewhere) UnfinishedStore.Instance.delete(answersOnDevice()[0]!.key);
  await next();
  await waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  await waitFor(() => expect(dispatchSender.items).toEqual([]));
  const created = platform.named("createUserDispatch").map(({ variables }) => variables);
  expect(created.map(({ data }) => JSON.parse(data))).toEqual(sent);
  expect(created.map(({ when }) => when)).toEqual(sent.map(todayHere));
  expect(answersOnDevice()).toEqual([]);
});

test("whoever discards what they had begun goes on from the first step, with nothing filled in", async () => {
  fakePlatform({ tracker: { trackers: [tracker] }, dataStore: { dataStore: { entries: [] } } });
  AppContext.profile = { ...AppContext.profile, gender: undefined };
  const first = await open({ edit: trackerId });
  await first.next();
  await first.user.click(await screen.findByRole("radio", { name: "Female" }));
  for (let step = 0; step < 3; step++) await first.next();
  await first.user.type(await screen.findByRole("textbox", { name: "Aim" }), "Rest");
  cleanup();

  const { user, next } = await openQuestions();
  await screen.findByDisplayValue("Rest");
  await user.click(screen.getByRole("button", { name: "Discard changes" }));
  await next();
  await user.click(await screen.findByRole("radio", { name: "Female" }));
  for (let step = 0; step < 3; step++) await next();
  expect(await screen.findByRole("textbox", { name: "Aim" })).toHaveProperty("value", "");
});

test.each([
  { given: "gives up with a change of their profile", startup: false },
  { given: "left here as a new member, and gave on another device", startup: true },
])("answers that somebody $given don't go out with the next change", async ({ startup }) => {
  fakePlatform({ tracker: { trackers: [tracker] }, dataStore: { dataStore: { entries: [] } } });
  const { user } = await openQuestions(startup);
  await user.type(await screen.findByRole("textbox", { name: "Aim" }), "R{Escape}");
  cleanup();
  await openQuestions(false);
  expect(await screen.findByRole("textbox", { name: "Aim" })).toHaveProperty("value", "");
});

test.each([
  { who: "a new member", known: "Run", startup: true, sent: [{ aim: "Run" }] },
  { who: "a new member", known: "", startup: true, sent: [] },
  { who: "whoever gave it on another device", known: "Run", startup: true, count: 1, sent: [] },
  { who: "whoever changes their profile", known: "Run", startup: false, sent: [] },
])("a form that $who leaves with '$known' sends $sent", async ({ known, startup, count = 0, sent }) => {
  const platform = fakePlatform({
    profileAndOrgs: { orgs: [], profile: AppContext.profile },
    updateProfile: { updateProfile: true },
    tracker: { trackers: [tracker] },
    createUserDispatch: { createUserDispatch: { result: true, id: "d1", error: null } },
    dataStore: { dataStore: { entries: [{ text: JSON.stringify({ aim: known }) }] } },
    dispatchesCount: { dispatchesCount: { entity: "dispatch", count } },
  });
  const { next, onClose } = await openQuestions(startup);
  await waitFor(() => expect(platform.named("dataStore")).toHaveLength(1));
  expect(await screen.findByRole("textbox", { name: "Aim" })).toBeTruthy();
  if (known) await screen.findByDisplayValue(known);
  await next();
  await waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  await waitFor(() => expect(dispatchSender.items).toEqual([]));
  const created = platform.named("createUserDispatch").map(({ variables }) => JSON.parse(variables.data));
  expect(created).toEqual(sent);
});
