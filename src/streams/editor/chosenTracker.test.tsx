import { act, cleanup, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { SessionService } from "../../core/server/SessionService";
import { DispatchService } from "../../dispatch/service/DispatchService";
import english from "../../locales/en.json";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { DispatchEditorProps } from "./DispatchEditorOptions";
import { EditorContext } from "./EditorContext";
import EditorOnWeb from "./EditorOnWeb";
import { EditorSession } from "./EditorSession";
import type { EditorState } from "./state/EditorState";
import { addRecipient, blocksChange, options, swimlaneChange, toggle } from "./state/operations";

const intake = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a61";
const meal = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a62";
const team = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a64";
const schemas: Record<string, object> = {
  [intake]: {
    properties: { motto: { title: "Motto", $ref: "$.motto" }, mood: { title: "Mood" } },
    $options: {
      fetchData: "yes",
      participants: { setting: "available" },
      security: { setting: "private" },
    },
  },
  [meal]: { properties: { what: { title: "What" } }, $options: { body: "none" } },
  [team]: { properties: {}, $options: { participants: { setting: "available" } } },
};

beforeEach(() => {
  localStorage.clear();
  fakeSession("web");
  fakePlatform({
    tracker: ({ variables }: FakeRequest) => {
      const id = variables.query.replace("id:", "");
      const texts = ["name", "displayName", "handle", "icon", "status", "color", "displayFormat"];
      const others = ["serviceName", "description", "createdAt", "updatedAt"];
      const blank = Object.fromEntries([...texts, ...others].map((name) => [name, ""]));
      return { trackers: [{ __typename: "Tracker", ...blank, id, schemaText: JSON.stringify(schemas[id]) }] };
    },
    dataStore: { dataStore: { entries: [{ text: '{"motto":"Known of the writer"}' }] } },
    users: { users: { __typename: "UserConnection", entries: [], pageInfo: null, elapsedTime: 0 } },
  });
  const stored = { id: "d1", userId: AppContext.userId, trackerId: intake };
  const entries = [{ ...stored, data: '{"motto":"Of then","legacy":7}' }];
  vi.spyOn(DispatchService.Instance, "loadDispatch").mockResolvedValue({
    data: { dispatches: { entries } },
  } as never);
});

/** The form of the chosen tracker has come, and what is known about the writer. */
async function settle(session: EditorSession) {
  const isThere = ({ dispatch, tracker, trackerLoading }: EditorState) =>
    !trackerLoading && tracker?.id === (dispatch.trackerId ?? undefined);
  await waitFor(() => expect(isThere(session.state)).toBe(true), { timeout: 10_000 });
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
}

/** Opened a second time, it goes on with the draft. */
async function open(props: DispatchEditorProps) {
  cleanup();
  const session = new EditorSession(props);
  const leave = session.enter();
  renderWithTexts(
    <EditorContext value={session}>
      <EditorOnWeb />
    </EditorContext>,
    english,
  );
  await settle(session);
  session.draft.touches.onKeyDownCapture();
  return { session, leave };
}

async function choose(session: EditorSession, trackerId?: string) {
  await act(async () => session.chooseTracker(trackerId));
  await settle(session);
}

test("another tracker that is chosen for a stored entry stays, and the first one comes back with all it had", async () => {
  const { session, leave } = await open({ id: "d1" });
  await choose(session, meal);
  expect(session.state.dispatch).toMatchObject({ trackerId: meal, values: {} });
  leave();
  const { session: later } = await open({ id: "d1" });
  expect(later.state.dispatch.trackerId).toBe(meal);
  await choose(later, intake);
  expect(later.state.dispatch).toMatchObject({ trackerId: intake, values: { motto: "Of then", legacy: 7 } });
});

test("what was typed comes back with its tracker, also over what is known", async () => {
  const { session } = await open({ opts: {} });
  await choose(session, intake);
  const field = screen.getByRole("textbox", { name: "Motto" });
  await userEvent.clear(field);
  await userEvent.type(field, "Typed");
  await choose(session);
  await choose(session, intake);
  expect(session.state.dispatch.values).toEqual({ motto: "Typed" });
});

test("what is known about a coach doesn't go into a client's entry that a reload interrupted", async () => {
  const props = { opts: { date: "2025-03-04" } };
  const { session, leave } = await open(props);
  await choose(session, intake);
  await waitFor(() => expect(session.state.dispatch.values).toEqual({ motto: "Known of the writer" }));
  leave();
  const { session: later } = await open(props);
  await act(async () => later.change(addRecipient, { id: "ann" }));
  await settle(later);
  expect(later.state.dispatch.values).toEqual({});
});

test("what is known about a coach doesn't come back with a tracker once the entry is a client's", async () => {
  const { session } = await open({ opts: { date: "2025-03-06" } });
  await choose(session, intake);
  await userEvent.type(screen.getByLabelText("Mood"), "Good");
  await choose(session, meal);
  await act(async () => session.change(addRecipient, { id: "ann" }));
  await choose(session, intake);
  expect(session.state.dispatch.values).toEqual({ mood: "Good" });
});

test("what is known about the writer stays in a lane's entry over a reload, whomever it was for before", async () => {
  vi.spyOn(SessionService.Instance, "getSwimlaneAsPost").mockReturnValue([{ id: "s1" }] as never);
  const props = { opts: { user: "ann", date: "2025-03-08" } };
  const { session, leave } = await open(props);
  await act(async () => session.change(swimlaneChange, "s1"));
  await choose(session, intake);
  await waitFor(() => expect(session.state.dispatch.values).toEqual({ motto: "Known of the writer" }));
  leave();
  const { session: later } = await open(props);
  expect(later.state.dispatch.values).toEqual({ motto: "Known of the writer" });
});

test("what was written in a stored entry stays on the screen under a tracker that wants no text", async () => {
  const { session } = await open({ id: "d1" });
  await act(async () => session.change(blocksChange, [{ id: "1", kind: "text", content: "Dear diary" }]));
  await choose(session, meal);
  screen.getByDisplayValue("Dear diary");
});

test("who takes part goes with the tracker and comes back with it, and is named as a reader", async () => {
  const { session } = await open({ opts: { date: "2025-03-05" } });
  await choose(session, intake);
  await act(async () => session.change(toggle, "participants"));
  await act(async () => session.addParticipant({ id: "ann" }));
  screen.getByText(/Participants can read it, too/);
  await choose(session, meal);
  expect(session.state.initialParticipants).toEqual([]);
  screen.getByRole("textbox", { name: "What" });
  await choose(session, intake);
  expect(session.state.initialParticipants).toEqual([{ id: "ann", role: "participant" }]);
});

test("who takes part stays under another tracker that offers participants, too", async () => {
  const { session } = await open({ opts: { date: "2025-03-09" } });
  await choose(session, intake);
  await act(async () => session.addParticipant({ id: "ann" }));
  await choose(session, team);
  expect(session.state.initialParticipants).toEqual([{ id: "ann", role: "participant" }]);
});

test("a stored entry that somebody touches before its form is there has no draft", async () => {
  const session = new EditorSession({ id: "d2" });
  session.enter();
  await waitFor(() => expect(session.state.dispatch.trackerId).toBe(intake));
  session.draft.touches.onPointerDownCapture();
  renderWithTexts(
    <EditorContext value={session}>
      <EditorOnWeb />
    </EditorContext>,
    english,
  );
  await settle(session);
  session.draft.keep();
  expect(session.draft.isKept).toBe(false);
});

test("where the form of a chosen tracker doesn't come, another one can be chosen", async () => {
  const trackers = [{ id: meal, name: "Meal" }];
  vi.spyOn(SessionService.Instance, "getTrackerList").mockReturnValue(trackers as never);
  vi.spyOn(SessionService.Instance, "getTrackerLinks").mockReturnValue([{ entityId: meal }] as never);
  const { session } = await open({ opts: { date: "2025-03-07" } });
  await act(async () => session.chooseTracker("0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a63"));
  await act(async () => session.change(options, true));
  await userEvent.click(await screen.findByText("Meal"));
  await settle(session);
  expect(session.state.tracker?.id).toBe(meal);
});
