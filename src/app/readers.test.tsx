import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { type ReactNode, useState } from "react";
import { MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { appointmentAddress, buildAppointment } from "../calls/booking/buildAppointment";
import { AppContext } from "../core/server/AppContext";
import { type FakeRequest, fakePlatform } from "../core/server/fakePlatform";
import { fakeSession } from "../core/server/fakeSession";
import { SessionService } from "../core/server/SessionService";
import { signedOut } from "../core/server/sessionEvents";
import { Visit } from "../core/server/Visit";
import { dayjs } from "../core/support/dates/dates";
import AddressNote from "../dispatch/address/AddressNote";
import type { EntryAddress } from "../dispatch/address/entryAddress";
import { fakeDispatchPage } from "../dispatch/service/fakeDispatchPage";
import { storeDispatch } from "../dispatch/service/storeDispatch";
import type { TrackerOptions } from "../dispatch/trackers/TrackerOptions";
import { renderWithTexts } from "../locales/renderWithTexts";
import LayoutDocumentView from "../pages/host/LayoutDocumentView";
import { readLayout } from "../pages/layouts/readLayout";
import IntakeTrackerStep, { type IntakeEntry } from "../people/wizard/IntakeTrackerStep";
import DispatchEditor from "../streams/editor/DispatchEditor";
import type { DispatchEditorProps } from "../streams/editor/DispatchEditorOptions";

const idOf = (digit: number) => `0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6${digit}`;
const [diary, walk, noted, closed, gone, news, box, hidden, filed] = [1, 2, 3, 4, 5, 6, 7, 8, 9].map(
  idOf,
) as string[];

const trackers: Record<string, TrackerOptions> = {
  [diary!]: { security: { setting: "private" } },
  [walk!]: {},
  [noted!]: {
    swimlaneSelection: "selected",
    swimlaneApply: "box",
    requireResponse: "enabled",
    requireResponseApply: "confirm",
  },
  [filed!]: { swimlaneSelection: "selected", swimlaneApply: "hidden" },
  [closed!]: { swimlaneSelection: "selected", swimlaneApply: "elsewhere" },
};
const stored = {
  id: "d1",
  when: "2024-03-06",
  userId: "me",
  authorId: "me",
  trackerId: diary!,
  updatedAt: "2024-03-06T08:00:00Z",
};

let platform: ReturnType<typeof fakePlatform>;

beforeEach(() => {
  localStorage.clear();
  fakeSession("web");
  AppContext.orgName = "Willow";
  const session = SessionService.Instance;
  const lane = (id: string, handle: string, name: string) => ({ id, handle, name });
  const readable = [lane(news!, "news", "News"), lane(hidden!, "hidden", "Board")];
  const writable = [readable[0]!, lane(box!, "box", "Worries")];
  vi.spyOn(session, "getSwimlaneList").mockReturnValue(readable as never);
  vi.spyOn(session, "getSwimlaneAsPost").mockReturnValue(writable as never);
  const saved = { id: "d2", result: true, error: null };
  platform = fakePlatform({
    tracker: ({ variables }: FakeRequest) => {
      const id = variables.query.replace("id:", "");
      const schemaText = JSON.stringify({ properties: { note: { title: "Note" } }, $options: trackers[id] });
      return { trackers: trackers[id] ? [{ __typename: "Tracker", id, name: "Tracker", schemaText }] : [] };
    },
    dispatch: {
      dispatches: {
        ...fakeDispatchPage("d1"),
        entries: [{ ...fakeDispatchPage("d1").entries![0], ...stored }],
      },
    },
    dispatchData: { dispatches: fakeDispatchPage() },
    createUserDispatch: { createUserDispatch: saved },
    createSwimlaneDispatch: { createSwimlaneDispatch: saved },
    updateUserDispatch: { updateUserDispatch: saved },
  });
});
afterEach(() => signedOut.send());

/** Whom the server lets read what the request holds. */
function readersOf({ operation, variables }: FakeRequest): string {
  const { swimlaneId, userId, security } = variables;
  if (swimlaneId === news) return "Everybody in News can read this.";
  if (swimlaneId === hidden) return "Everybody in Board can read this.";
  if (swimlaneId === box) return "Only those who may read Worries can read this.";
  // What is stored keeps the level that no change names.
  const level = operation === "updateUserDispatch" ? (security ?? "org") : security;
  if (level === "org") return "Everybody in Willow can read this.";
  if (level !== "private") return `Nobody said who reads it: ${level}`;
  return userId === "me"
    ? "Only you, your coaches and the admins can read this."
    : "Only you, the person whom this is about, their coaches and the admins can read this.";
}

const submit = async () => {
  const button = await screen.findByRole("button", { name: "Submit" });
  await waitFor(() => expect(button).toHaveProperty("disabled", false));
  const text = screen.queryAllByRole("textbox").at(-1);
  if (text) fireEvent.change(text, { target: { value: "More" } });
  return button;
};

type Way = { way: string; screen: () => ReactNode; button?: () => Promise<HTMLElement>; readers: string };
const editor = (way: string, props: DispatchEditorProps, readers: string, button = submit): Way => ({
  way,
  screen: () => <DispatchEditor open {...props} />,
  button,
  readers,
});

function Intake({ tracker }: { tracker: string }) {
  const [entry, setEntry] = useState<IntakeEntry>();
  return (
    <>
      <IntakeTrackerStep isNew userId="me" trackerId={tracker} onUpdate={setEntry} />
      <button type="button" onClick={() => entry!.send(Visit.now())}>
        Submit
      </button>
    </>
  );
}

function Booking({ purpose }: { purpose: Parameters<typeof appointmentAddress>[0] }) {
  const [address, setAddress] = useState<EntryAddress>();
  const book = () => {
    if (address?.state === "ready") void storeDispatch(buildAppointment(dayjs(), 9, purpose, address));
  };
  useState(() => appointmentAddress(purpose).then(setAddress));
  return (
    <>
      <AddressNote address={address} />
      <button type="button" disabled={!address} onClick={book}>
        Submit
      </button>
    </>
  );
}

const typed = (name: string) => async () => {
  const field = await screen.findByRole("textbox", { name: "Note" });
  fireEvent.change(field, { target: { value: "Slept well" } });
  return screen.findByRole("button", { name });
};
const layout = (tracker: string) =>
  readLayout({
    rows: [
      {
        cols: [
          { tile: "field", title: "Note", form: { property: "note" } },
          { tile: "compute", save: { tracker } },
        ],
      },
    ],
  });
const form = (tracker: string) => (
  <MemoryRouter>
    <LayoutDocumentView id="page" layout={layout(tracker)} />
  </MemoryRouter>
);

test.each<Way>([
  editor("a plain post", { opts: {} }, "Willow"),
  editor("a private tracker's entry", { opts: { tracker: diary } }, "Only you"),
  editor("an entry of a tracker that sets nothing", { opts: { tracker: walk } }, "Willow"),
  editor(
    "a client's photo, taken by a coach",
    { opts: { tracker: diary, user: "ann" } },
    "whom this is about",
  ),
  editor("a post in a swimlane", { opts: { swimlane: "news" } }, "News"),
  editor("a post in a box that its author can't read", { opts: { swimlane: box } }, "Worries"),
  editor("an entry that its tracker files into a box", { opts: { tracker: noted } }, "Worries"),
  editor(
    "an entry that its tracker files where its author only reads",
    { opts: { tracker: filed } },
    "Board",
  ),
  editor(
    "a copy of what was open before its tracker became private",
    { id: "d1", opts: { clone: true } },
    "Only you",
  ),
  editor("a change of what was open before its tracker became private", { id: "d1" }, "Willow"),
  editor(
    "a task whose tracker is gone, posted without it",
    { opts: { tracker: gone, data: { steps: 7 } } },
    "Willow",
    async () => {
      fireEvent.click(await screen.findByRole("button", { name: "Post without it" }));
      return submit();
    },
  ),
  editor(
    "an entry whose swimlane is closed, posted without it",
    { opts: { tracker: closed } },
    "Willow",
    async () => {
      fireEvent.click(await screen.findByRole("button", { name: "Post without it" }));
      return submit();
    },
  ),
  { way: "a page's form", screen: () => form(diary!), button: typed("Save"), readers: "Only you" },
  {
    way: "a page's form of a tracker that the editor files into a box",
    screen: () => form(noted!),
    button: typed("Save"),
    readers: "Willow",
  },
  {
    way: "the welcome wizard",
    screen: () => <Intake tracker={diary!} />,
    button: typed("Submit"),
    readers: "Only you",
  },
  {
    way: "a welcome wizard whose tracker files where its author only reads",
    screen: () => <Intake tracker={filed!} />,
    button: typed("Submit"),
    readers: "Board",
  },
  {
    way: "a welcome wizard whose swimlane is closed",
    screen: () => <Intake tracker={closed!} />,
    button: typed("Submit"),
    readers: "Only you",
  },
  { way: "an appointment", screen: () => <Booking purpose={{}} />, readers: "Only you" },
  {
    way: "an appointment of a tracker",
    screen: () => <Booking purpose={{ userId: "ann", dispatch: { trackerId: diary } }} />,
    readers: "whom this is about",
  },
  {
    way: "an appointment of a tracker that they can't see",
    screen: () => <Booking purpose={{ dispatch: { trackerId: gone } }} />,
    readers: "Only you",
  },
])("$way is read by those whom the screen names", async ({ screen: draw, button = submit, readers }) => {
  renderWithTexts(draw());
  const press = await button();
  const note = (await screen.findByText(/read (this|it)/)).textContent!;
  expect(note).toContain(readers);
  await act(async () => fireEvent.click(press));
  const written = () =>
    platform.requests.filter(({ operation }) => /^(create|update)\w*Dispatch$/.test(operation));
  await waitFor(() => expect(written()).toHaveLength(1), { timeout: 5000 });
  expect(readersOf(written()[0]!)).toBe(note);
  expect(written()[0]!.variables.data ?? "").not.toContain("steps");
});

test("what isn't allowed stays with its author", async () => {
  renderWithTexts(<DispatchEditor open opts={{ swimlane: "hidden" }} />);
  expect(await screen.findByText(/You can’t post to/)).toBeTruthy();
  expect(screen.getByText("Board")).toBeTruthy();
  expect(await screen.findByRole("button", { name: "Submit" })).toHaveProperty("disabled", true);
});
