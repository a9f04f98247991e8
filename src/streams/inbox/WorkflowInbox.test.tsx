import { cleanup, fireEvent, screen } from "@testing-library/react";
import { BrowserRouter } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { notices } from "../../ui/notices/notices";
import { expectChange } from "./readInbox";
import WorkflowInbox from "./WorkflowInbox";

vi.mock("../../ui/embedded", () => ({ DispatchEditor: () => <textarea aria-label="Editor" /> }));

const steps: Record<string, object> = {
  written: {
    paths: [{ label: "Answer", behavior: "answer", step: "later" }],
    behaviors: [{ handle: "answer", behavior: "dispatch" }],
  },
  start: {
    paths: [
      { label: "Not now", step: "later" },
      { label: "All is well", behavior: "finish", step: "done" },
    ],
    behaviors: [{ handle: "finish", behavior: "ux", fields: "close" }],
  },
  later: { paths: [{ label: "Back to work", step: "start" }] },
  elsewhere: { paths: [{ label: "Look again", step: "start" }] },
  opened: { behaviors: [{ behavior: "automatic", fields: "open", target: "read" }] },
  read: {
    paths: [{ label: "Not now", step: "later" }],
    behaviors: [{ behavior: "automatic", fields: "open", target: "later" }],
  },
};
const missing = { userId: null, ruleId: null, rulePayload: null, ruleInstanceId: null, nameStyle: null };
const aboutNobody = { sinkId: null, sourceId: null, entityId: null, entityKind: "user", description: null };
const newEntry = {
  id: "e1",
  ruleStep: "start",
  title: "Ann asks",
  name: "New",
  state: "new",
  status: "active",
};

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
/** Milliseconds that the platform needs to find an entry. */
let readingTime = 0;
/** What its list still says of the entry. */
let listed: Partial<typeof newEntry> = {};

/** A platform with one entry, at which `change` hears what is asked for. It may find that only in its list. */
function openInbox(change: (entry: typeof newEntry) => unknown, stepBody?: string, isFoundById = true) {
  const entry = { ...newEntry };
  const answer = (field: string) => async () => ({ [field]: { result: await change(entry) } });
  fakePlatform({
    async readInbox({ variables }) {
      await pause(readingTime);
      return {
        readInbox: [
          {
            ...missing,
            ...aboutNobody,
            ...entry,
            ...(!variables.query.startsWith("id:") && listed),
            createdAt: "2027-01-04T08:00:00Z",
            updatedAt: "2027-01-04T08:00:00Z",
            stepBody: stepBody ?? JSON.stringify(steps[entry.ruleStep]),
          },
        ].filter(({ id }) =>
          variables.query.startsWith("id:") ? isFoundById && variables.query === `id:${id}` : true,
        ),
      };
    },
    advanceInboxStep: answer("advanceInboxStep"),
    updateInboxStatus: answer("updateInboxStatus"),
  });
  renderWithTexts(
    <BrowserRouter>
      <WorkflowInbox />
    </BrowserRouter>,
    { "inbox.remove": "Remove" },
  );
  return entry;
}

const isWaiting = (choice: Element) => choice.matches(".Mui-disabled");
const press = async (name: string | RegExp) => fireEvent.click(await screen.findByRole("button", { name }));

beforeEach(() => {
  window.history.replaceState(null, "", "/");
  fakeSession("web");
});
afterEach(() => {
  signedOut.send();
  notices.close();
  readingTime = 0;
  listed = {};
});

test("whoever comes back has what stood there until the answer comes, without what they have done since", async () => {
  openInbox(() => true);
  await screen.findByText("Ann asks");
  cleanup();
  readingTime = 100;
  openInbox(() => true);
  screen.getByText("Ann asks");
  cleanup();
  expectChange("e1");
  openInbox(() => true);
  expect(screen.queryByText("Ann asks")).toBeNull();
});

test.each([
  {
    when: "the server moves it",
    move: (entry: typeof newEntry) => Boolean(Object.assign(entry, { ruleStep: "later" })),
    next: "Back to work",
  },
  {
    when: "the answer gets lost after the server has moved it",
    move(entry: typeof newEntry) {
      entry.ruleStep = "later";
      throw new TypeError("Failed to fetch");
    },
    next: "Back to work",
  },
  {
    when: "somebody was faster",
    move(entry: typeof newEntry) {
      entry.ruleStep = "elsewhere";
      return false;
    },
    next: "Look again",
    says: "inbox.moved-on",
  },
  { when: "the server refuses", move: () => false, next: "Not now", says: "The server doesn't take it." },
  {
    when: "the answer gets lost, and the server finds entries only in the list",
    move(entry: typeof newEntry) {
      entry.ruleStep = "later";
      throw new TypeError("Failed to fetch");
    },
    next: "Back to work",
    isFoundById: false,
  },
])("an open entry offers what can be done next when $when", async ({ move, next, says, isFoundById }) => {
  openInbox(move, undefined, isFoundById);
  await press(/Ann asks/);
  await press("Not now");
  await vi.waitFor(() => expect(isWaiting(screen.getByRole("button", { name: next }))).toBe(false), 10_000);
  expect(notices.state?.text ?? notices.state?.id).toBe(says);
});

test("nothing is chosen twice while nobody knows where the entry stands by now", async () => {
  const move = vi.fn(async (entry: typeof newEntry) => {
    await pause(100);
    readingTime = 1000;
    return Boolean(Object.assign(entry, { ruleStep: "later" }));
  });
  openInbox(move);
  await press(/Ann asks/);
  await press("Not now");
  await vi.waitFor(
    () => {
      for (const choice of screen.queryAllByRole("button", { name: "Not now" })) fireEvent.click(choice);
      expect(screen.getByRole("button", { name: "Back to work" })).toBeTruthy();
    },
    { timeout: 10_000 },
  );
  expect(move).toHaveBeenCalledTimes(1);
});

test("an opened entry moves on by itself once, also after a failure, and then waits for a choice", async () => {
  const reached = [undefined, "read", "later"];
  const entry = openInbox((moved) => {
    const ruleStep = reached.shift();
    return Boolean(ruleStep && Object.assign(moved, { ruleStep }));
  });
  entry.ruleStep = "opened";
  await press(/Ann asks/);
  const retry = await screen.findByRole("button", { name: "Try again" }, { timeout: 10_000 });
  await vi.waitFor(() => expect(isWaiting(retry)).toBe(false), { timeout: 10_000 });
  fireEvent.click(retry);
  const choice = await screen.findByRole("button", { name: "Not now" }, { timeout: 10_000 });
  await vi.waitFor(() => expect(isWaiting(choice)).toBe(false), { timeout: 10_000 });
  expect(reached).toEqual(["later"]);
});

test("after a reload, an entry is open in its own inbox again, and doesn't move on by itself", async () => {
  const move = vi.fn(() => true);
  // This page has no places to scroll to.
  Element.prototype.scrollIntoView ??= () => {};
  openInbox(move).ruleStep = "opened";
  await press(/Ann asks/);
  await vi.waitFor(() => expect(move).toHaveBeenCalledTimes(1));
  cleanup();
  renderWithTexts(
    <BrowserRouter>
      <WorkflowInbox opts={{ leftTitle: "About" }} />
      <WorkflowInbox />
    </BrowserRouter>,
  );
  await screen.findByRole("dialog");
  await pause(500);
  expect(screen.getAllByRole("dialog")).toHaveLength(1);
  expect(move).toHaveBeenCalledTimes(1);
  // Its move can have got lost.
  await press("Try again");
  await vi.waitFor(() => expect(move).toHaveBeenCalledTimes(2));
});

test("an entry that somebody else finishes while it is open says so, and offers nothing", async () => {
  const entry = openInbox(() => true);
  await press(/Ann asks/);
  await screen.findByRole("button", { name: "Not now" });
  entry.status = "retired";
  EventBus.send(EventBus.InboxLatestChange);
  expect(await screen.findByText("This is no longer in your inbox.")).toBeTruthy();
  expect(screen.queryByRole("button", { name: "Not now" })).toBeNull();
});

test("a line says where its entry has moved to, also while the server lists it as before", async () => {
  const entry = openInbox((moved) => {
    listed = { ...moved };
    return Boolean(Object.assign(moved, { ruleStep: "later", name: "Postponed" }));
  });
  // Nothing has been done with this one yet.
  entry.id = "e2";
  await press(/Ann asks/);
  await press("Not now");
  const line = document.querySelector(".inbox-line")!;
  await vi.waitFor(() => expect(line.textContent).toContain("Postponed"), { timeout: 10_000 });
});

test("what is being written for an entry stays open when somebody else finishes that", async () => {
  const entry = openInbox(() => true);
  entry.ruleStep = "written";
  await press(/Ann asks/);
  await press("Answer");
  const editor = await screen.findByLabelText("Editor");
  entry.status = "retired";
  EventBus.send(EventBus.InboxLatestChange);
  await vi.waitFor(() => expect(notices.state?.id).toBe("inbox.taken"));
  expect(document.contains(editor)).toBe(true);
});

test("nothing is written for an entry while nobody knows what it is about", async () => {
  const entry = openInbox(() => true);
  Object.assign(entry, { ruleStep: "written", entityKind: "dispatch", entityId: "d1" });
  await press(/Ann asks/);
  await press("Answer");
  await vi.waitFor(() => expect(notices.state?.id).toBe("error.unable-to-load"));
  expect(screen.queryByLabelText("Editor")).toBeNull();
  expect(isWaiting(await screen.findByRole("button", { name: "Answer" }))).toBe(false);
});

test.each([
  ["removed", ["Remove", "Confirm remove"]],
  ["finished", ["All is well"]],
])("a %s entry is gone at once, and comes back when the server refuses", async (_, presses) => {
  let refuse: (() => void) | undefined;
  openInbox(
    () =>
      new Promise((resolve) => {
        refuse = () => resolve(false);
      }),
  );
  await press(/Ann asks/);
  for (const name of presses) await press(name);
  await vi.waitFor(() => expect(screen.queryByText("Ann asks")).toBeNull());
  // As when another one has just been worked off.
  EventBus.sendImmediately(EventBus.InboxLatestChange);
  await pause(50);
  expect(screen.queryByText("Ann asks")).toBeNull();
  await vi.waitFor(() => refuse!());
  expect(await screen.findByText("Ann asks")).toBeTruthy();
});

test.each(["", "[1]", '"start"', '{"paths":"none","behaviors":5}', '{"paths":[null,7],"behaviors":[null]}'])(
  "a step that says %s offers only to remove the entry",
  async (stepBody) => {
    openInbox(() => true, stepBody);
    await press(/Ann asks/);
    await screen.findByRole("button", { name: "Remove" });
    expect(screen.getAllByRole("button").map(({ textContent }) => textContent)).toEqual(["", "Remove"]);
  },
);

test("a choice whose text was cleared is called by its step", async () => {
  openInbox(() => true, JSON.stringify({ paths: [{ label: "", step: "later" }] }));
  await press(/Ann asks/);
  expect(await screen.findByRole("button", { name: "later" })).toBeTruthy();
});
