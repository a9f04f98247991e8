import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import HelperConversation from "./HelperConversation";

vi.mock("./AssistantMessageScroller", () => ({ default: () => null }));
vi.mock("../content/fetchEntryForm", () => ({ fetchEntryForm: async () => {} }));
vi.mock("../../ui/embedded", async (load) => ({
  ...(await load<object>()),
  DispatchEditor: ({ opts }: { opts: { tracker: string } }) => <p>Writing {opts.tracker}</p>,
}));

test("a message that asks for an entry opens it, or is passed over", () => {
  const asks = { action: "dispatch", prompt: "next", param: "Log it", tracker: "mood" };
  const tell = () =>
    renderWithTexts(<HelperConversation doc={{ story: [asks, { prompt: "next" }] }} onClose={vi.fn()} />);
  const { unmount } = tell();
  fireEvent.click(screen.getByRole("button", { name: "Log it" }));
  expect(screen.getByText("Writing mood")).toBeTruthy();
  unmount();
  tell();
  fireEvent.click(screen.getByRole("button", { name: "Next" }));
  expect(screen.getByRole("button", { name: "Close" })).toBeTruthy();
});

test("a message waits as long as its author typed, also with a comma", async () => {
  vi.useFakeTimers();
  const story = [{ prompt: "delay", param: "2,5" }, { prompt: "next" }];
  renderWithTexts(<HelperConversation doc={{ story }} onClose={vi.fn()} />);
  const isNextThere = () => screen.queryByRole("button", { name: "Close" }) !== null;
  await act(() => vi.advanceTimersByTimeAsync(2400));
  expect(isNextThere()).toBe(false);
  await act(() => vi.advanceTimersByTimeAsync(200));
  expect(isNextThere()).toBe(true);
  vi.useRealTimers();
});
