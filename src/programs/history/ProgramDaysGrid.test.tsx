import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import ProgramDaysGrid from "./ProgramDaysGrid";

test("whoever comes back to a day from one of its tasks goes on at its picture once it closes", () => {
  Element.prototype.scrollIntoView = vi.fn();
  const day = { cardImage: { url: "https://x.yz/a.png" } };
  const program = { id: "p", startDate: "2027-02-08", jsonBase: { days: [day, day] } };
  renderWithTexts(
    <ProgramDaysGrid
      program={program as never}
      meta={{ todayIs: 2 } as never}
      kind="content"
      opened="2027-02-09"
      show={() => {}}
    />,
  );
  expect(document.activeElement).toBe(screen.getByRole("button", { name: "Day 2" }));
});
