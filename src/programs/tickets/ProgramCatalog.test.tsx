import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fakeSession } from "../../core/server/fakeSession";
import { SessionService } from "../../core/server/SessionService";
import { sessionChanges } from "../../core/server/sessionChanges";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { ProgramService } from "../services/ProgramService";
import { ProgramTicketUserService } from "../services/ProgramTicketUserService";
import ProgramCatalog from "./ProgramCatalog";

test("who joins a program that is offered to those in none sees that they are enrolled", async () => {
  fakeSession();
  const run = { id: "run", programKind: "kind", startDate: "2999-03-04", duration: 28 };
  let programs: object[] = [];
  vi.spyOn(SessionService.Instance, "getPrograms").mockImplementation(() => programs as never);
  vi.spyOn(ProgramService.Instance, "list").mockImplementation(async () => ({ data: { programs } }) as never);
  const catalogRules = JSON.stringify({ rules: [{ rule: "user program empty", show: true, join: true }] });
  vi.spyOn(ProgramService.Instance, "eligiblePrograms").mockResolvedValue([
    { id: "kind", catalogRules },
  ] as never);
  vi.spyOn(ProgramTicketUserService.Instance, "listStartDates").mockResolvedValue([run] as never);
  vi.spyOn(ProgramTicketUserService.Instance, "join").mockImplementation(async () => {
    programs = [run];
    act(() => sessionChanges.announce());
  });
  renderWithTexts(<ProgramCatalog userId="me" />);
  fireEvent.click(await screen.findByRole("button", { name: "Mar 4" }));
  fireEvent.click(screen.getByRole("button", { name: "Confirm Mar 4" }));
  expect(await screen.findByText("You are enrolled in Mar 4")).toBeTruthy();
});
