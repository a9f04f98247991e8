import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ChannelSpeedDial from "./ChannelSpeedDial";

test("channels that admins added or retired while the client was open are offered as they are now", async () => {
  AppContext.orgId = "o1";
  const template = (name: string) => ({
    __typename: "ManagedChannel",
    ...{ id: name, name, instanceId: null, icon: "", color: "", welcome: "", description: "" },
  });
  const platform = fakePlatform({ managedChannels: { managedChannels: [template("Support")] } });
  const user = userEvent.setup();
  const visit = async () => {
    const { unmount } = renderWithTexts(<ChannelSpeedDial action={vi.fn()} />);
    await user.click(await screen.findByRole("button", { name: "New" }));
    return unmount;
  };
  const leave = await visit();
  await screen.findByRole("menuitem", { name: "Support" });
  leave();
  platform.answers.managedChannels = { managedChannels: [template("Sleep")] };
  await visit();
  await screen.findByRole("menuitem", { name: "Sleep" });
  expect(screen.queryByRole("menuitem", { name: "Support" })).toBeNull();
});
