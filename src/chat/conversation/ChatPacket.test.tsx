import { act, fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { attachmentCache } from "../../core/files/attachmentCache";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { currentContext } from "../../core/support/records/currentContext";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import LongPress from "../../ui/buttons/LongPress";
import { ChatDataSchema } from "../transport/ChatDataSchema";
import type { Packet } from "../transport/Packet";
import ChatPacket from "./ChatPacket";
import MessageList from "./MessageList";
import { regroup } from "./messageBlocks";
import { TranslateService } from "./TranslateService";

const row = { hasFooter: false, isConnected: false, panel: {} as never, onTranslate: () => {} };

test("one's own messages are read out as such, and copied without it", async () => {
  currentContext.userId = "mia";
  const packet = { id: "p1", userId: "mia", body: "Read it twice." } as unknown as Packet;
  const { container } = renderWithTexts(<ChatPacket {...row} packet={packet} />);
  expect(screen.getByRole("img", { name: "You" })).toBeTruthy();
  await expect.poll(() => container.textContent?.trim()).toBe("Read it twice.");
});

test("an entry that was opened from its news has the browser's menu, and not that of the news", async () => {
  AppContext.orgId = "o1";
  AppContext.profile = { id: "mia" };
  const [entry] = fakeDispatchPage("d1").entries!;
  const entries = [{ ...entry, authorId: "ann", userId: "mia", when: "2024-03-10", body: "A text to copy" }];
  fakePlatform({ dispatch: { dispatches: { ...fakeDispatchPage(), entries } } });
  const news = {
    id: "p1",
    sourceKind: "lumaro.system",
    payloadSchema: ChatDataSchema.Dispatch,
    payload: JSON.stringify({ uid: "d1" }),
    body: "Ann commented on your post",
  } as unknown as Packet;
  renderWithTexts(
    <MemoryRouter>
      <ChatPacket {...row} packet={news} />
    </MemoryRouter>,
  );
  fireEvent.click(await screen.findByText("Ann commented on your post"));
  const text = await screen.findByText("A text to copy");
  const isBrowsersMenu = fireEvent.contextMenu(text);
  vi.useFakeTimers();
  fireEvent.touchStart(text, { touches: [{ clientX: 5, clientY: 5 }] });
  act(() => vi.advanceTimersByTime(LongPress.timerTimeout));
  expect(isBrowsersMenu).toBe(true);
  expect(screen.queryByRole("menuitem")).toBeNull();
});

test("a message's menu leads back to the message, or to the text that is being written", async () => {
  const packet = { id: "p1", userId: "ann", body: "Read it twice." } as unknown as Packet;
  renderWithTexts(
    <>
      <h1 tabIndex={-1}>Ann</h1>
      <textarea />
      <ChatPacket {...row} packet={packet} />
    </>,
  );
  const message = (await screen.findByText("Read it twice.")).closest(".speech-bubble")!;
  const text = screen.getByRole("textbox");
  for (const [before, after] of [
    [screen.getByRole("heading"), message],
    [text, text],
  ] as const) {
    before.focus();
    fireEvent.contextMenu(message);
    // An Android phone's own long press comes before that of the page.
    fireEvent.contextMenu(message);
    expect(document.activeElement).toBe(screen.getByRole("menuitem", { name: "Copy" }));
    fireEvent.keyDown(screen.getByRole("menu"), { key: "Escape" });
    expect(document.activeElement).toBe(after);
  }
});

test("whoever comes back to a long conversation has its end at once, and the rest a moment later", async () => {
  const packets = Array.from({ length: 300 }, (_, index) => {
    const id = `p${index}`;
    return { id, key: id, time: -index, sourceId: "ann" } as Packet;
  });
  const drawn = () => document.querySelectorAll(".chat-packet").length;
  let first: number | undefined;
  renderWithTexts(
    <div
      ref={() => {
        first ??= drawn();
      }}
    >
      <MessageList
        blocks={regroup([], packets)}
        panel={{} as never}
        isActivity={false}
        scroller={{ current: null }}
      />
    </div>,
  );
  await expect.poll(drawn).toBe(300);
  expect(first).toBe(90);
});

/** Shows a message, and answers with the way far from it and back. */
function showMessage(message: Partial<Packet>) {
  let setNear!: (isIntersecting: boolean) => void;
  vi.stubGlobal(
    "IntersectionObserver",
    class {
      constructor(private readonly onChange: (entries: object[]) => void) {}
      observe(target: Element) {
        setNear = (isIntersecting) =>
          act(() => this.onChange([{ isIntersecting, boundingClientRect: { height: 50 }, target }]));
      }
      disconnect() {}
    },
  );
  currentContext.userId = "mia";
  const packet = { id: "p1", key: "p1", userId: "mia", sourceId: "mia", ...message } as Packet;
  const blocks = regroup([], [packet]);
  renderWithTexts(
    <MessageList blocks={blocks} panel={{} as never} isActivity={false} scroller={{ current: null }} />,
  );
  return setNear;
}

test("a recording plays on while its hearer reads far from it", async () => {
  attachmentCache.set("a1", { id: "a1", url: "https://x.yz/a.mp3", contentType: "audio/mpeg" } as never);
  const setNear = showMessage({ attachmentId: "a1" });
  const player = await vi.waitUntil(() => document.querySelector("audio"));
  const isPaused = vi.spyOn(player, "paused", "get").mockReturnValue(false);
  setNear(false);
  expect(player.isConnected).toBe(true);
  isPaused.mockReturnValue(true);
  setNear(false);
  expect(player.isConnected).toBe(false);
});

test("a translation is still there when its reader comes back from far", async () => {
  AppContext.profile = { id: "mia", translate: "de" };
  const translate = vi
    .spyOn(TranslateService, "translate")
    .mockResolvedValue({ text: "Guten Morgen" } as never);
  const setNear = showMessage({ body: "It&#039;s morning &lt;yawn&gt;" });
  fireEvent.contextMenu(await screen.findByText(/<yawn>/));
  fireEvent.click(await screen.findByRole("menuitem", { name: "Translate" }));
  await screen.findByText("Guten Morgen");
  // Each escaped apostrophe would make the request longer.
  expect(translate).toHaveBeenCalledWith("It's morning &lt;yawn&gt;", "de");
  setNear(false);
  setNear(true);
  await screen.findByText(/morgen|morning/i);
  expect(screen.queryByText(/<yawn>/)).toBeNull();
});
