import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { currentContext } from "../../core/support/records/currentContext";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { Packet } from "../transport/Packet";
import ChatPacket from "./ChatPacket";
import MessageList from "./MessageList";
import { regroup } from "./messageBlocks";

test("one's own messages are read out as such, and copied without it", async () => {
  currentContext.userId = "mia";
  const packet = { id: "p1", userId: "mia", body: "Read it twice." } as unknown as Packet;
  const { container } = renderWithTexts(
    <ChatPacket packet={packet} hasFooter={false} isConnected={false} panel={{} as never} />,
  );
  expect(screen.getByRole("img", { name: "You" })).toBeTruthy();
  await expect.poll(() => container.textContent?.trim()).toBe("Read it twice.");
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
