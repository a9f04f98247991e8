import { screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { type FakeRequest, fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../../people/users/fakeUsers";
import { notices } from "../../ui/notices/notices";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
import ChannelUsersEditor from "./ChannelUsersEditor";

test("a lost answer and a refusal keep no other change from being sent, and one's own leaving comes last", async () => {
  AppContext.orgId = "o1";
  AppContext.profile = { id: "Di" } as never;
  const members = new Set(["Ann", "Bo", "Cy", "Di", "Ed"]);
  fakePlatform({
    links: { links: [] },
    users({ variables: { query } }: FakeRequest) {
      const [, alone] = query.match(/given users\[(\w+)\]/) ?? [];
      return fakeUsers([...members].filter((id) => !alone || id === alone).map((id) => ({ id, first: id })));
    },
    removeUserFromAdhocChannel({ variables: { userId } }: FakeRequest) {
      if (userId === "Cy" || !members.has("Di")) return { removeUserFromAdhocChannel: false };
      members.delete(userId);
      if (userId === "Bo") throw new TypeError("Failed to fetch");
      return { removeUserFromAdhocChannel: true };
    },
  });
  const channel = { channelId: "c1", kind: "ad-hoc", name: "Runners", status: "active" } as ChannelDisplay;
  renderWithTexts(<ChannelUsersEditor channel={channel} />);
  const user = userEvent.setup();
  const save = () => user.click(screen.getByRole("button", { name: "Save" }));

  for (const name of ["Ann", "Bo"]) await user.click(await screen.findByRole("checkbox", { name }));
  await save();
  await waitFor(() => expect(screen.queryByRole("checkbox", { name: "Ann" })).toBeNull());
  expect([...members]).toEqual(["Cy", "Di", "Ed"]);
  expect(notices.state).toBeUndefined();

  for (const name of ["Ed", "Cy", "Di"]) await user.click(await screen.findByRole("checkbox", { name }));
  await save();
  await waitFor(() => expect(notices.state).toBeDefined());
  expect([...members]).toEqual(["Cy"]);
});
