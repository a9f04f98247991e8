import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import DateChoiceButtons from "./DateChoiceButtons";

test("a list of days that was emptied in the console leaves the usual ones to choose, also after midnight", async () => {
  vi.useFakeTimers({ now: new Date("2026-12-29T23:57") });
  const choose = vi.fn();
  renderWithTexts(<DateChoiceButtons config={[]} date="2026-12-29" onChange={choose} />);
  expect(screen.getAllByRole("button").map(({ textContent }) => textContent)).toEqual(["Yesterday", "Today"]);
  await act(() => vi.advanceTimersByTimeAsync(8 * 60_000));
  fireEvent.click(screen.getByRole("button", { name: "Yesterday", pressed: true }));
  expect(choose).toHaveBeenCalledWith("2026-12-29");
});
