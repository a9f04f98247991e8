import { fireEvent, screen, waitFor } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import MobileVideoRoomPage from "./MobileVideoRoomPage";

vi.hoisted(() => Object.assign(window, { cordova: {} }));

test("an invitation that opens the client leads into the room once the shell is ready", async () => {
  const platform = fakePlatform({
    enterMeetingRoom: () => ({
      enterMeetingRoom: { status: "open", token: "token", roomId: "r1", roomSid: "r1", kind: "group" },
    }),
  });
  const { unmount } = renderWithTexts(
    <MemoryRouter>
      <MobileVideoRoomPage room="standup" />
    </MemoryRouter>,
  );
  await waitFor(() => expect(platform.named("enterMeetingRoom")).toHaveLength(1));
  await new Promise((resolve) => setTimeout(resolve, 20));
  const openRoom = vi.fn();
  const hasRequiredPermissions = (answer: (granted: boolean) => void) => answer(true);
  vi.stubGlobal("twiliovideo", { hasRequiredPermissions, openRoom });
  document.dispatchEvent(new Event("deviceready"));
  await waitFor(() => expect(openRoom).toHaveBeenCalledOnce());

  // Whoever asks once more, and leaves before the answer, isn't filmed.
  fireEvent.click(await screen.findByRole("button", { name: "Start" }));
  unmount();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(openRoom).toHaveBeenCalledOnce();
});
