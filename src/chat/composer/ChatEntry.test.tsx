import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { SessionOwner } from "../../core/server/SessionOwner";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { SendQueue } from "../transport/SendQueue";
import ChatEntry from "./ChatEntry";

test("Enter sends the message, unless it confirms a word of Japanese or ends the search for a name", async () => {
  fakePlatform({});
  const send = vi.spyOn(SendQueue, "send").mockResolvedValue(undefined as never);
  Platform.initialize(PlatformTarget.Web);
  SessionOwner.Instance.enter("ann@example.com", "token", "t1");
  AppContext.profile = { id: "ann" };
  AppContext.orgId = "o1";
  renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole("textbox");
  fireEvent.change(field, { target: { value: "おはよう" } });
  fireEvent.keyDown(field, { key: "Enter", isComposing: true });
  // Safari ends the word first.
  fireEvent.keyDown(field, { key: "Enter", keyCode: 229 });
  expect(send).not.toHaveBeenCalled();
  fireEvent.keyDown(field, { key: "Enter", keyCode: 13 });
  expect(send).toHaveBeenCalledOnce();
  fireEvent.change(field, { target: { value: "@zz" } });
  fireEvent.select(field);
  fireEvent.keyDown(field, { key: "Enter" });
  expect(send).toHaveBeenCalledOnce();
  fireEvent.keyDown(field, { key: "Enter" });
  expect(send).toHaveBeenCalledTimes(2);
});
