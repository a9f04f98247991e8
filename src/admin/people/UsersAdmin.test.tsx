import { act, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../../people/users/fakeUsers";
import UsersAdmin from "./UsersAdmin";

const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));
const id = "0c7e1f3a-5b6d-4e8f-9a0b-1c2d3e4f5a6b";

test("a title that is saved just after a group was ticked is shown", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  fakeSession("web");
  const line = () => pause(200);
  const ann = { id, name: "Ann", title: "Coach", status: "active", role: "user", groups: null as never };
  const held = new Set<string>();
  fakePlatform({
    adminUsers: async () => fakeUsers([{ ...ann }]),
    adminUser: async ({ variables }: { variables: { query: string } }) => {
      if (!variables.query.includes(id)) return fakeUsers([]);
      const answer = { ...ann };
      await line();
      return fakeUsers([answer]);
    },
    orgStats: { org: null, orgStats: null },
    groups: { groups: [{ id: "g", name: "Runners", status: "active", handle: null }] },
    groupsByUser: () => ({ groupUsers: [...held].map((groupId) => ({ name: "", userId: id, groupId })) }),
    addGroupMembership: async () => {
      await line();
      held.add("g");
      return { addGroupMembership: { result: true, error: null, records: null } };
    },
    updateMember: async ({ variables }: { variables: { title: string } }) => {
      await pause(100);
      ann.title = variables.title;
      await pause(100);
      return { updateMember: { result: true, error: null, records: null } };
    },
    groupUsers: { groupUsers: [] },
  });
  const user = userEvent.setup();
  renderWithTexts(
    <MemoryRouter>
      <UsersAdmin />
    </MemoryRouter>,
  );
  await user.click(await screen.findByRole("button", { name: "Ann" }));
  await user.click(await screen.findByRole("tab", { name: "Edit" }));
  const title = await screen.findByDisplayValue("Coach");
  await user.clear(title);
  await user.type(title, "Head");
  await user.click(screen.getByRole("tab", { name: "Groups" }));
  await user.click(await screen.findByRole("checkbox", { name: "Runners" }));
  await user.click(screen.getByRole("button", { name: "Save" }));
  await waitFor(() => expect(ann.title).toBe("Head"));
  await act(() => pause(2500));
  await user.click(screen.getByRole("tab", { name: "Edit" }));
  expect(await screen.findByDisplayValue("Head")).toBeTruthy();
});
