/*
 * Plays the dialogs around a dispatch through as a user would, finding texts and buttons by what
 * is on the screen. Each test first gives fakePlatform its answers, by the name of the request,
 * and then renders inside a router. Before each one "me" is signed in on the web; what a test
 * needs beyond that it sets itself before rendering.
 */
import { screen, within } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { signedOut } from "../../core/server/sessionEvents";
import { Platform } from "../../core/support/platform/Platform";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { CardDialogs } from "../cards/CardDialogs";
import DispatchCard from "../cards/DispatchCard";
import { DispatchDisplayAction } from "../cards/DispatchDisplayAction";
import DispatchDialogs from "./DispatchDialogs";

vi.mock("../../people/profile/UserActionBar", () => ({ default: () => null }));
// The tests only ask whose profile has opened, so a line with the id is enough.
vi.mock("../../people/profile/UserProfilePanel", () => ({
  default: ({ id }: { id: string }) => `Profile of ${id}`,
}));

/**
 * Each name becomes a key with null, so the fake tracker answers with all these fields though only
 * its id and schema matter here.
 */
const fields =
  "name displayName icon status color handle displayFormat serviceName description createdAt updatedAt";
/**
 * No properties to enter, only an option for the linked dispatch. It brings the row "Open linked
 * dispatch" into the menu.
 */
const tracker = {
  ...Object.fromEntries(fields.split(" ").map((field) => [field, null])),
  id: "t1",
  schemaText: JSON.stringify({ properties: {}, $options: { linkedDispatch: { action: "open" } } }),
};

beforeEach(() => {
  // Also undoes the "mobile" that one of the tests sets.
  Platform.initialize("web");
  AppContext.orgId = "o1";
  AppContext.profile = { id: "me", name: "Mia Berger" } as never;
});
afterEach(() => signedOut.send());

test("what is chosen in a linked dispatch is about that one", async () => {
  fakePlatform({
    // The answer follows the id in the query: "id:d1" gives an entry that links to d2, and d2
    // links to nothing.
    dispatch: ({ variables: { query } }: { variables: { query: string } }) => {
      const id = query.replace("id:", "").trim();
      const [entry] = fakeDispatchPage(id).entries!;
      const own = {
        authorId: "me",
        userId: "me",
        when: "2024-03-10",
        trackerId: "t1",
        body: `Text of ${id}`,
      };
      const entries = [{ ...entry, ...own, linkedId: id === "d1" ? "d2" : null }];
      return { dispatches: { ...fakeDispatchPage(), entries } };
    },
    tracker: { trackers: tracker },
  });
  const closed = vi.fn();
  renderWithTexts(
    <MemoryRouter>
      <DispatchDialogs dispatchId="d1" action={DispatchDisplayAction.Open} onClose={closed} />
    </MemoryRouter>,
  );
  await screen.findByText("Text of d1");
  await userEvent.click(await screen.findByRole("button", { name: "Options" }));
  await userEvent.click(await screen.findByText("Open linked dispatch"));
  await screen.findByText("Text of d2");
  // Edit keeps the id of the dialog on the screen. That is d2 by now, though the owner's
  // dispatchId is still "d1".
  await userEvent.click(await screen.findByRole("button", { name: "Edit" }));
  await screen.findByRole("button", { name: "Submit" });
  const field = await screen.findByRole("textbox");
  // The editor may fill its field after it appears, and the text can be a textarea's value or an
  // element's content. So both are joined and looked at until the text is there.
  await vi.waitFor(() =>
    expect(`${(field as HTMLTextAreaElement).value} ${field.textContent}`).toContain("Text of d2"),
  );
  // Going from one dialog to another is no close: the owner would take its action back and
  // everything would vanish.
  expect(closed).not.toHaveBeenCalled();
});

test("a post is changed by admins alone, also where it comes with an empty configuration of no tracker", async () => {
  const [entry] = fakeDispatchPage("d1").entries!;
  // The configuration is there but names no tracker. Read as tracker options, {} would be truthy,
  // which is why the dialog looks for a trackerId first.
  const post = {
    ...entry,
    authorId: "me",
    userId: "me",
    when: "2024-03-10",
    body: "Hello",
    trackerConfig: "{}",
  };
  fakePlatform({ dispatch: { dispatches: { ...fakeDispatchPage(), entries: [post] } } });
  renderWithTexts(
    <MemoryRouter>
      <DispatchDialogs dispatchId="d1" action={DispatchDisplayAction.Open} />
    </MemoryRouter>,
  );
  // The text must come first: queryByRole doesn't wait, and there is no edit button before the
  // dispatch has been read.
  await screen.findByText("Hello");
  expect(screen.queryByRole("button", { name: "Edit" })).toBeNull();
});

/** Opens a dispatch for a comment, and posts one. */
async function comment(text: string, onClose?: () => void) {
  // A test DOM without layout may lack this method, which the comments block calls on a new
  // comment. One that exists is kept.
  Element.prototype.scrollIntoView ??= () => {};
  const entries = [{ ...fakeDispatchPage("d1").entries![0], userId: "you", when: "2024-03-10" }];
  fakePlatform({
    dispatch: { dispatches: { ...fakeDispatchPage(), entries } },
    addComment: { addComment: { result: true, error: null } },
  });
  renderWithTexts(
    <MemoryRouter>
      <DispatchDialogs dispatchId="d1" action={DispatchDisplayAction.Comment} onClose={onClose} />
    </MemoryRouter>,
  );
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  await userEvent.type(field, text);
  await userEvent.click(screen.getByRole("button", { name: "Post" }));
  return field;
}

test("after a comment the next one can be typed at once, and a click beside the dialog closes it", async () => {
  const closed = vi.fn();
  const field = await comment("Yes!", closed);
  // Types into whatever has the focus, without a click, so the text only arrives if the field has
  // it after posting.
  await userEvent.keyboard("And tea");
  // The exact match also proves that "Yes!" was cleared.
  expect(field.value).toBe("And tea");
  // The container surrounds the dialog's paper, so a click right on it counts as one beside the
  // dialog.
  await userEvent.click(document.querySelector(".MuiDialog-container")!);
  expect(closed).toHaveBeenCalled();
});

test("on a phone, whoever goes by ear hears the comment that they have posted", async () => {
  Platform.initialize("mobile");
  await comment("Yes!");
  // A dialog looks after a lost focus every 50 ms.
  await new Promise((resolve) => setTimeout(resolve, 100));
  // The focus must be on the comment itself. Its text begins with the name, after one character at
  // most, and ends with what was posted; the age may stand between.
  expect(document.activeElement?.textContent).toMatch(/^.?Mia Berger.*Yes!\s*$/);
});

test("the face in an entry leads to the person whom it is about", async () => {
  // No userId is passed to DispatchDialogs below, so the profile dialog gets only the dispatch's
  // id and has to find "client" through it.
  const entries = [{ ...fakeDispatchPage("d1").entries![0], userId: "client", when: "2024-03-10" }];
  fakePlatform({ dispatch: { dispatches: { ...fakeDispatchPage(), entries } } });
  renderWithTexts(
    <MemoryRouter>
      <DispatchDialogs dispatchId="d1" action={DispatchDisplayAction.Open} />
    </MemoryRouter>,
  );
  await userEvent.click(await screen.findByRole("button", { name: /^Open profile/ }));
  expect(await screen.findByText("Profile of client")).toBeTruthy();
});

test("an answer that is an entry opens by its writer's name, for those who may read it", async () => {
  const page = (...entries: object[]) => ({ dispatches: { ...fakeDispatchPage(), entries } });
  // The payload of a response is the id of the entry that holds the answer.
  const answers = [
    { event: "response", userId: "mia", userName: "Mia Berger", payload: "r1" },
    { event: "response", userId: "tom", userName: "Tom Kern", payload: "r2" },
  ];
  const known = fakeDispatchPage("d1").entries![0];
  fakePlatform({
    // Only a query with r1 yields that entry. One for r2 gets d1 back, so r2 never turns up, as
    // with an entry that the viewer may not read.
    dispatch: ({ variables: { query } }: { variables: { query: string } }) =>
      query.includes("r1")
        ? page({ ...known, id: "r1", when: "2024-03-11", body: "Slept well" })
        : page({ ...known, when: "2024-03-10", taskState: "response", actions: answers }),
    dispatchStates: page({ id: "r1", updatedAt: null, actions: [], comments: [] }),
  });
  renderWithTexts(
    <MemoryRouter>
      <DispatchDialogs dispatchId="d1" action={DispatchDisplayAction.Open} />
    </MemoryRouter>,
  );
  await userEvent.click(await screen.findByRole("button", { name: /^Mia Berger/ }));
  await screen.findByText("Slept well");
  expect(screen.queryByRole("button", { name: /^Tom Kern/ })).toBeNull();
});

test("a task can be looked up while it is answered, and is still there for whoever leaves that", async () => {
  const fields = { userId: "you", when: "2024-03-10", taskState: "response", taskTracker: "t1" };
  const task = { ...fields, body: "How was your week?" };
  const entries = [{ ...fakeDispatchPage("d1").entries![0], ...task }];
  fakePlatform({
    dispatch: { dispatches: { ...fakeDispatchPage(), entries } },
    tracker: { trackers: tracker },
  });
  renderWithTexts(
    <MemoryRouter>
      <CardDialogs>
        <DispatchCard dispatch={Dispatch.fromTransport<Dispatch>({ id: "d1", ...task })} />
      </CardDialogs>
    </MemoryRouter>,
  );
  // Several dialogs can be open at once with buttons of the same name, so each press is kept to
  // one place.
  const press = async (place: HTMLElement, name: string) =>
    userEvent.click(await within(place).findByRole("button", { name }));
  await press(document.body, "Start response");
  await press(await screen.findByRole("dialog", { name: "Write" }), "Options");
  await press(document.body, "Open linked dispatch");
  // The task has no name of its own, so its dialog bears the default label "Post", which tells it
  // from the editor's "Write".
  const opened = await screen.findByRole("dialog", { name: "Post" });

  await press(opened, "Start response");
  const editor = await screen.findByRole("dialog", { name: "Write" });
  await press(editor, "Close");
  await press(editor, "Close");
  // Compares the element itself: the task's dialog has stayed there and wasn't opened anew. As
  // findByRole fails on more than one match, it also shows that the editor is gone.
  expect(await screen.findByRole("dialog")).toBe(opened);
});
