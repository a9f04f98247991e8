import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { BrowserRouter, type NavigateFunction, useLocation, useNavigate } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { userFromDirect } from "../channels/ChannelDisplay";
import { channelRecords } from "../channels/channelRecords";
import ChatScreenMobile from "./ChatScreenMobile";
import ChatScreenWeb from "./ChatScreenWeb";

vi.mock("./ChatView", () => ({ default: () => null }));
vi.mock("../channels/ChannelColumn", () => ({ default: () => null }));

const ann = "22222222-2222-4222-8222-222222222222";
const bob = "33333333-3333-4333-8333-333333333333";
const chatWith = (person: string) => `/o1/chat/${userFromDirect(person)}`;
let goTo: NavigateFunction;

function Screens({ Chat }: { Chat: typeof ChatScreenWeb }) {
  const [, , screenName, channel] = useLocation().pathname.split("/");
  goTo = useNavigate();
  return screenName === "chat" && <Chat channel={channel} />;
}

beforeEach(() => {
  fakeSession();
  AppContext.profile = { id: "11111111-1111-4111-8111-111111111111" };
  const later = (answer: object) => () => new Promise((resolve) => setTimeout(() => resolve(answer), 200));
  fakePlatform({
    updateChannelLastRead: later({ updateChannelLastRead: true }),
    modifyChannelSettings: later({ modifyChannelSettings: { result: true, error: null, records: null } }),
    packets: { packets: { entries: [] } },
    users: { users: { entries: [] } },
  });
  const chats = [ann, bob].map((id) => ({ channelId: userFromDirect(id), kind: "direct", isListed: true }));
  channelRecords.learn(channelRecords.now, chats);
});

afterEach(() => signedOut.send());

test.each([
  { who: "waits", Chat: ChatScreenMobile, next: () => {}, end: () => "/o1/channels" },
  { who: "presses again", Chat: ChatScreenMobile, next: () => archive(), end: () => "/o1/channels" },
  { who: "goes back", Chat: ChatScreenMobile, next: () => goTo(-1), end: () => "/o1/channels" },
  { who: "opens another", Chat: ChatScreenWeb, next: () => goTo(chatWith(bob)), end: () => chatWith(bob) },
])("whoever $who while a chat is being archived is led no further", async ({ Chat, next, end }) => {
  renderWithTexts(
    <BrowserRouter>
      <Screens Chat={Chat} />
    </BrowserRouter>,
  );
  act(() => void goTo("/o1/home"));
  act(() => void goTo("/o1/channels"));
  act(() => void goTo(chatWith(ann)));
  archive();
  expect(channelRecords.get(userFromDirect(ann))?.isListed).toBe(false);
  act(() => void next());
  await act(() => new Promise((resolve) => setTimeout(resolve, 900)));
  await waitFor(() => expect(window.location.pathname).toBe(end()));
});

function archive(): void {
  fireEvent.click(screen.getByRole("button", { name: "Archive" }));
}
