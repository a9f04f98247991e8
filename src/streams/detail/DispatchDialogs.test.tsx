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
vi.mock("../../people/profile/UserProfilePanel", () => ({
  default: ({ id }: { id: string }) => `Profile of ${id}`,
}));

const fields =
  "name displayName icon status color handle displayFormat serviceName description createdAt updatedAt";
const tracker = {
  ...Object.fromEntries(fields.split(" ").map((field) => [field, null])),
  id: "t1",
  schemaText: JSON.stringify({ properties: {}, $options: { linkedDispatch: { action: "open" } } }),
};

beforeEach(() => {
  Platform.initialize("web");
  AppContext.orgId = "o1";
  AppContext.profile = { id: "me", name: "Mia Berger" } as never;
});
afterEach(() => signedOut.send());

test("what is chosen in a linked dispatch is about that one", async () => {
  fakePlatform({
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
      <DispatchDialogs dispatchId="d1" userId="me" action={DispatchDisplayAction.Open} onClose={closed} />
    </MemoryRouter>,
  );
  await screen.findByText("Text of d1");
  await userEvent.click(await screen.findByRole("button", { name: "Options" }));
  await userEvent.click(await screen.findByText("Open linked dispatch"));
  await screen.findByText("Text of d2");
  await userEvent.click(await screen.findByRole("button", { name: "Edit" }));
  await screen.findByRole("button", { name: "Submit" });
  const field = await screen.findByRole("textbox");
  await vi.waitFor(() =>
    expect(`${(field as HTMLTextAreaElement).value} ${field.textContent}`).toContain("Text of d2"),
  );
  expect(closed).not.toHaveBeenCalled();
});

test("a post is changed by admins alone, also where it comes with an empty configuration of no tracker", async () => {
  const [entry] = fakeDispatchPage("d1").entries!;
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
      <DispatchDialogs dispatchId="d1" userId="me" action={DispatchDisplayAction.Open} />
    </MemoryRouter>,
  );
  await screen.findByText("Hello");
  expect(screen.queryByRole("button", { name: "Edit" })).toBeNull();
});

test("the face in an entry leads to the person whom it is about, also from a page that names its reader", async () => {
  const entries = [{ ...fakeDispatchPage("d1").entries![0], userId: "client", when: "2024-03-10" }];
  fakePlatform({ dispatch: { dispatches: { ...fakeDispatchPage(), entries } } });
  renderWithTexts(
    <MemoryRouter>
      <DispatchDialogs dispatchId="d1" userId="me" action={DispatchDisplayAction.Open} />
    </MemoryRouter>,
  );
  await userEvent.click(await screen.findByRole("button", { name: /^Open profile/ }));
  expect(await screen.findByText("Profile of client")).toBeTruthy();
});

test("whoever leaves the answer to an opened task is back in that", async () => {
  const fields = { userId: "you", when: "2024-03-10", body: "How was your week?", taskState: "response" };
  const entries = [{ ...fakeDispatchPage("d1").entries![0], ...fields }];
  fakePlatform({ dispatch: { dispatches: { ...fakeDispatchPage(), entries } } });
  renderWithTexts(
    <MemoryRouter>
      <CardDialogs>
        <DispatchCard dispatch={Dispatch.fromTransport<Dispatch>({ id: "d1", ...fields })} />
      </CardDialogs>
    </MemoryRouter>,
  );
  await userEvent.click(screen.getByText("How was your week?"));
  const task = within(await screen.findByRole("dialog"));
  await userEvent.click(await task.findByRole("button", { name: "Start response" }));
  const editor = await screen.findByRole("dialog", { name: "Write" });
  for (const _press of ["asks", "leaves"])
    await userEvent.click(within(editor).getByRole("button", { name: "Close" }));
  expect(await screen.findByRole("dialog")).not.toBe(editor);
  expect(task.getByRole("button", { name: "Start response" })).toBeTruthy();
});
