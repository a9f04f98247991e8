import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "./fakeUsers";
import UserProfileLoader from "./UserProfileLoader";

test("a user is drawn once known, and the groups are read only for whoever wants them", async () => {
  const group = { id: "g1", name: "Runners", handle: "runners" };
  const unset = { kind: null, description: null, status: null, updatedAt: null, createdAt: null };
  const platform = fakePlatform({
    user: fakeUsers([{ id: "u1", name: "Ann" }]),
    groupsByUserId: { groupsByUserId: [{ ...group, ...unset }] },
  });
  const show = (onGroups?: () => void) => (
    <UserProfileLoader id="u1" onGroups={onGroups}>
      {(user) => user?.name ?? "nobody yet"}
    </UserProfileLoader>
  );
  const { rerender } = renderWithTexts(show());
  expect(screen.getByText("nobody yet")).toBeTruthy();
  expect(await screen.findByText("Ann")).toBeTruthy();
  expect(platform.named("groupsByUserId")).toHaveLength(0);

  const onGroups = vi.fn();
  rerender(show(onGroups));
  await vi.waitFor(() => expect(onGroups).toHaveBeenCalledWith([expect.objectContaining(group)]));
});
