import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { ProgramService } from "../services/ProgramService";
import { type MemberTicket, ProgramTicketUserService } from "../services/ProgramTicketUserService";
import ProgramTicketsPanel from "./ProgramTicketsPanel";

test("a ticket can't be spent on dates that clash with the running program, nor one that was cancelled", async () => {
  const inDays = (days: number) => machineFormat(dayjs().add(days, "day"));
  const current = { id: "current", baseName: "Now", startDate: inDays(-5), duration: 20 };
  const runs = [10, 30].map((days) => ({ id: `in ${days}`, startDate: inDays(days), duration: 14 }));
  const ticket = (id: string, state: string) => ({ id, baseName: id, state, programKindId: "kind" });
  const tickets = [ticket("Paid", "ready"), ticket("Taken back", "canceled")] as MemberTicket[];
  vi.spyOn(ProgramService.Instance, "list").mockResolvedValue({
    data: { programs: [current] },
  } as never);
  vi.spyOn(ProgramTicketUserService.Instance, "listTickets").mockResolvedValue(tickets);
  vi.spyOn(ProgramTicketUserService.Instance, "listStartDates").mockResolvedValue(runs as never);

  renderWithTexts(<ProgramTicketsPanel />);
  expect(await screen.findByText("Paid")).toBeTruthy();
  expect(await screen.findByRole("button", { name: dayjs().add(30, "day").format("MMM D") })).toBeTruthy();
  expect(screen.queryByRole("button", { name: dayjs().add(10, "day").format("MMM D") })).toBeNull();
  expect(screen.queryByText("Taken back")).toBeNull();
});
