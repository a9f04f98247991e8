/*
 * Checks that after one tick the boxes show what the server holds, including a membership that
 * ended without being clicked.
 */
import { screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import UserGroupsTab from "./UserGroupsTab";

test("a group that a script of the org takes somebody out of loses its tick", async () => {
  fakeSession("web");
  // The mutation below replaces this, and groupsByUser reads it at each call.
  let held = ["members"];
  fakePlatform({
    groups: {
      groups: ["members", "alumni"].map((id) => ({ id, name: id, status: "active", handle: null })),
    },
    groupsByUser: () => ({ groupUsers: held.map((groupId) => ({ name: "", userId: "u", groupId })) }),
    // Adding to alumni also ends the membership in members, as a script might. The answer doesn't
    // mention it, so only another read of the memberships can tell.
    addGroupMembership: () => {
      held = ["alumni"];
      return { addGroupMembership: { result: true, error: null, records: null } };
    },
    groupUsers: { groupUsers: [] },
  });
  const user = userEvent.setup();
  renderWithTexts(<UserGroupsTab {...({ view: { id: "u" } } as AdminTabProps)} />);
  const box = (name: string) => screen.getByRole<HTMLInputElement>("checkbox", { name });
  await user.click(await screen.findByRole("checkbox", { name: "alumni" }));
  // Both boxes are compared together, so a moment with both ticked doesn't pass.
  await waitFor(() => expect([box("members").checked, box("alumni").checked]).toEqual([false, true]), {
    timeout: 5000,
  });
});
