import { screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { currentContext } from "../../core/support/records/currentContext";
import { renderWithTexts } from "../../locales/renderWithTexts";
import type { Packet } from "../transport/Packet";
import ChatPacket from "./ChatPacket";

test("one's own messages are read out as such, and copied without it", async () => {
  currentContext.userId = "mia";
  const packet = { id: "p1", userId: "mia", body: "Read it twice." } as unknown as Packet;
  const { container } = renderWithTexts(
    <ChatPacket packet={packet} hasFooter={false} isConnected={false} panel={{} as never} />,
  );
  expect(screen.getByRole("img", { name: "You" })).toBeTruthy();
  await expect.poll(() => container.textContent?.trim()).toBe("Read it twice.");
});
