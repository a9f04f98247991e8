import { fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { signedOut } from "../../../core/server/sessionEvents";
import { dispatchSender } from "../../../dispatch/service/dispatchSender";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import LayoutDocumentView from "../../host/LayoutDocumentView";
import { readLayout } from "../../layouts/readLayout";

afterEach(() => signedOut.send());

test("who presses a button again while its form waits to close logs one entry", async () => {
  vi.useFakeTimers({ toFake: ["Date"] });
  fakeSession();
  fakePlatform({});
  const log = { title: "Log", target: "behavior", behavior: "dispatch", params: { tracker: "t1" } };
  const actions = [
    { ...log, onComplete: "close" },
    { ...log, title: "One more glass" },
  ];
  const layout = readLayout({ rows: [{ cols: [{ tile: "actions", actions }] }] });
  renderWithTexts(
    <MemoryRouter>
      <LayoutDocumentView id="p1" date="today" layout={layout} callback={() => {}} />
    </MemoryRouter>,
  );
  const pressTwice = async (name: string) => {
    const button = await screen.findByText(name);
    fireEvent.click(button);
    vi.setSystemTime(Date.now() + 2000);
    fireEvent.click(button);
  };
  await pressTwice("Log");
  expect(dispatchSender.items).toHaveLength(1);
  // Who gave it up means another one.
  dispatchSender.discard(dispatchSender.items[0]!.id);
  await pressTwice("Log");
  expect(dispatchSender.items).toHaveLength(1);
  await pressTwice("One more glass");
  expect(dispatchSender.items).toHaveLength(3);
});
