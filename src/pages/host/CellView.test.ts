import { expect, test, vi } from "vitest";
import { CellView } from "./CellView";
import { PageState } from "./PageState";

test("new data come to the screen at once, and then to what is below it, a cell at a time", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout"] });
  const page = new PageState();
  const tops = [100, 2000, 3000, 600];
  const cells = tops.map((top) => {
    const cell = new CellView(page);
    const element = document.createElement("div");
    element.getBoundingClientRect = () => ({ top }) as DOMRect;
    cell.place(element);
    cell.follow();
    return cell;
  });
  const informed = () => cells.map(({ state }) => state === page.state);
  page.setData("entries", { ls: [], e: {} });
  await Promise.resolve();
  expect(informed()).toEqual([true, false, false, true]);
  vi.advanceTimersToNextTimer();
  expect(informed()).toEqual([true, true, false, true]);
  window.dispatchEvent(new Event("beforeprint"));
  expect(informed()).toEqual([true, true, true, true]);
});
