import { act, configure, fireEvent, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { followDoubleClicks } from "../../ui/dialogs/doubleClicks";
import groups from "../pages/groups";
import EntityScreen from "./EntityScreen";

// Tabs and their fields load on first use.
configure({ asyncUtilTimeout: 10_000 });

/** A page of the console, over a platform that has two groups. */
function showGroups(target: string, answers: Parameters<typeof fakePlatform>[0]) {
  fakeSession("web");
  const all = ["Alpha", "Beta"].map((name) => ({ __typename: "Group", id: name, name, status: "active" }));
  const platform = fakePlatform({
    groups: () => ({ groups: all }),
    group: ({ variables }) => ({ groups: all.filter(({ id }) => variables.query === `id:${id}`) }),
    ...answers,
  });
  renderWithTexts(
    <MemoryRouter>
      <EntityScreen page={groups} target={target} />
    </MemoryRouter>,
  );
  return platform;
}

test("whoever goes on to another record while one is deleted stays there", async () => {
  let answer = (_: object) => {};
  const deleted = new Promise<object>((resolve) => {
    answer = resolve;
  });
  const platform = showGroups("deleting", { deleteGroup: () => deleted });
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  fireEvent.click(await screen.findByRole("tab", { name: "Delete" }));
  fireEvent.click(await screen.findByRole("button", { name: "Delete" }));
  fireEvent.click(await screen.findByRole("button", { name: "Yes, really delete" }));
  await waitFor(() => expect(platform.named("deleteGroup")).toHaveLength(1));
  fireEvent.click(screen.getByRole("button", { name: "Beta" }));
  await screen.findByRole("heading", { name: "Beta" });
  await act(async () => answer({ deleteGroup: true }));
  await waitFor(() => expect(screen.queryByRole("button", { name: "Alpha" })).toBeNull());
  expect(screen.getByRole("heading", { name: "Beta" })).toBeTruthy();
});

test("the second half of a double click on + makes no second record, also after the platform's answer", async () => {
  followDoubleClicks();
  showGroups("adding", { createGroup: { createGroup: "Beta" } });
  await screen.findByRole("button", { name: "Beta" });
  const add = screen.getByRole("button", { name: "Add an entry" });
  fireEvent.click(add, { detail: 1 });
  await screen.findByRole("heading", { name: "Beta" });
  const isTaken = fireEvent.click(add, { detail: 2 });
  expect(isTaken).toBe(false);
});

test.each([
  { outcome: "is shown", answer: { groups: [{ __typename: "Group", id: "Gamma", name: "Gamma" }] } },
  { outcome: "can't be read", answer: new Response(null, { status: 500 }) },
])("+ is busy until the new record $outcome", async ({ outcome, answer }) => {
  let read = (_: object) => {};
  const reading = new Promise<object>((resolve) => {
    read = resolve;
  });
  const platform = showGroups(`until it ${outcome}`, {
    createGroup: { createGroup: "Gamma" },
    group: () => reading,
  });
  const add = await screen.findByRole("button", { name: "Add an entry" });
  fireEvent.click(add);
  await waitFor(() => expect(platform.named("group")).toHaveLength(1));
  expect(add).toHaveProperty("disabled", true);
  read(answer);
  await waitFor(() => expect(add).toHaveProperty("disabled", false));
});

test("each tab begins at its top", async () => {
  showGroups("reading", {});
  fireEvent.click(await screen.findByRole("button", { name: "Alpha" }));
  const tab = await screen.findByRole("tab", { name: "Edit" });
  screen.getByRole("tabpanel").scrollTop = 200;
  fireEvent.click(tab);
  await screen.findByDisplayValue("Alpha");
  expect(screen.getByRole("tabpanel").scrollTop).toBe(0);
});

test("whoever saves in the middle of a text writes on", async () => {
  const platform = showGroups("writing", { updateGroup: { updateGroup: { result: "ok" } } });
  const user = userEvent.setup();
  await user.click(await screen.findByRole("button", { name: "Alpha" }));
  await user.click(await screen.findByRole("tab", { name: "Edit" }));
  const name = await screen.findByDisplayValue("Alpha");
  await user.type(name, " men");
  await user.click(screen.getByRole("button", { name: "Save" }));
  await user.keyboard(" of 40");
  expect(platform.named("updateGroup")).toHaveLength(1);
  expect(name).toHaveProperty("value", "Alpha men of 40");
});
