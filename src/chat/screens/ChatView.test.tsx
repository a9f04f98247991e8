import { screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ChatView from "./ChatView";

test.each([
  ["everyone", "Welcome! Enter a message to start talking..."],
  ["system", "Nobody has written here yet."],
])("an empty channel in which %s may write says: %s", async (writePermission, text) => {
  vi.stubGlobal(
    "ResizeObserver",
    class {
      observe() {}
      disconnect() {}
    },
  );
  AppContext.orgId = "o1";
  AppContext.profile = { id: "me" } as never;
  fakePlatform({ packets: { packets: { entries: [], pageInfo: null, elapsedTime: 0 } } });
  const channel = { channelId: writePermission, kind: "group", name: "News", writePermission };
  renderWithTexts(
    <MemoryRouter>
      <ChatView channelId={writePermission} channel={channel} />
    </MemoryRouter>,
  );
  await screen.findByText(text);
});
