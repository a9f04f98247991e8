import { act, fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import PageCardsScreen from "./PageCardsScreen";

vi.mock("../../ui/embedded", async (original) => ({
  ...(await original<object>()),
  DispatchEditor: () => <textarea aria-label="Editor" />,
}));

const actions = [{ title: "Write", target: "post", options: { tracker: "diary" } }];
const json = JSON.stringify({ rows: [{ cols: [{ tile: "actions", actions }] }] });
const page = { id: "p1", name: "Diary", document: json, kind: "page" };

function openDiary(target?: "web") {
  fakeSession(target);
  fakePlatform({ layouts: { layouts: [page] }, layout: { layouts: [page] } });
  renderWithTexts(
    <MemoryRouter>
      <PageCardsScreen id="p1" />
    </MemoryRouter>,
  );
}

test("who writes on a day's card over midnight ends it there, and sees the new day then", async () => {
  vi.useFakeTimers({ now: new Date("2024-03-05T23:59"), toFake: ["Date"] });
  const lookAt = (time: string) => {
    vi.setSystemTime(new Date(time));
    act(() => void document.dispatchEvent(new Event("visibilitychange")));
  };
  const chosenDay = () => screen.getByRole("button", { pressed: true }).textContent;
  openDiary();
  fireEvent.click((await screen.findAllByText("Write"))[1]!);
  const editor = screen.getByLabelText("Editor");
  editor.focus();
  lookAt("2024-03-06T00:01");
  expect([editor.isConnected, chosenDay()]).toEqual([true, expect.stringContaining("Tue5")]);
  editor.blur();
  lookAt("2024-03-06T00:10");
  expect(chosenDay()).toContain("Wed6");
});

test("the cards of the days fit when a tablet shows another app beside them", async () => {
  vi.stubGlobal("innerWidth", 820);
  openDiary("web");
  const card = () => document.querySelector<HTMLElement>(".day-card")?.style.width;
  await screen.findAllByText("Write");
  const before = card();
  vi.stubGlobal("innerWidth", 375);
  act(() => void window.dispatchEvent(new Event("resize")));
  expect([before, card()]).toEqual(["450px", "290px"]);
});
