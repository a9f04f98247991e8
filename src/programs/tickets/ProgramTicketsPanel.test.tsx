import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { ProgramService } from "../services/ProgramService";
import { type MemberTicket, ProgramTicketUserService } from "../services/ProgramTicketUserService";
import ProgramTicketsPanel from "./ProgramTicketsPanel";

test("who drops a program keeps the ticket that was used for it since the list was read", async () => {
  const service = ProgramTicketUserService.Instance;
  const program = { id: "run", programKind: "kind", baseName: "Next", startDate: "2999-01-01" };
  vi.spyOn(ProgramService.Instance, "list").mockResolvedValue({ data: { programs: [program] } } as never);
  const list = vi.spyOn(service, "listTickets").mockResolvedValueOnce([]);
  const free = vi.spyOn(service, "free").mockResolvedValue();
  const drop = vi.spyOn(service, "drop").mockResolvedValue();
  renderWithTexts(<ProgramTicketsPanel />);
  fireEvent.click(await screen.findByRole("button", { name: "Drop course" }));

  list.mockRejectedValueOnce(new Error("No network")).mockResolvedValue([]);
  fireEvent.click(screen.getByRole("button", { name: "Confirm drop course" }));
  await screen.findByRole("alert");
  expect([free, drop].flatMap(({ mock }) => mock.calls)).toEqual([]);

  list.mockResolvedValue([
    { id: "ticket", state: "consumed", programId: "run", participationProgramId: "run" },
  ] as never);
  const confirm = () => screen.getByRole<HTMLButtonElement>("button", { name: "Confirm drop course" });
  await vi.waitFor(() => expect(confirm().disabled).toBe(false));
  fireEvent.click(confirm());
  await vi.waitFor(() => expect(free).toHaveBeenCalledWith("ticket", "kind", "run"));
  expect(drop).not.toHaveBeenCalled();
});

test("a dropped program stays away, and its ticket can be used again, also where lists notice it late", async () => {
  const service = ProgramTicketUserService.Instance;
  const program = { id: "run", programKind: "kind", baseName: "Next", startDate: "2999-01-01", duration: 14 };
  const ticket = { id: "ticket", programKindId: "kind" };
  const used = { ...ticket, state: "consumed", programId: "run", participationProgramId: "run" };
  let isListed = true;
  vi.spyOn(ProgramService.Instance, "list").mockImplementation(
    async () => ({ data: { programs: isListed ? [program] : [] } }) as never,
  );
  vi.spyOn(service, "listTickets").mockImplementation(
    async () => [isListed ? used : { ...ticket, state: "ready" }] as never,
  );
  vi.spyOn(service, "listStartDates").mockResolvedValue([program] as never);
  vi.spyOn(service, "free").mockImplementation(async () => {
    setTimeout(() => (isListed = false), 500);
  });
  renderWithTexts(<ProgramTicketsPanel />);
  fireEvent.click(await screen.findByRole("button", { name: "Drop course" }));
  fireEvent.click(screen.getByRole("button", { name: "Confirm drop course" }));
  expect(await screen.findByText("No upcoming programs")).toBeTruthy();
  expect(await screen.findByRole("button", { name: "Jan 1" }, { timeout: 3000 })).toBeTruthy();
});

test("a dropped program stays away from who joins another one before the lists notice", async () => {
  const service = ProgramTicketUserService.Instance;
  const [dropped, joined] = ["Old", "New"].map((baseName, at) => {
    const dates = { startDate: `2999-0${at + 1}-01`, duration: 14 };
    return { id: baseName, programKind: baseName, baseName, ...dates };
  });
  const used = { state: "consumed", programId: "Old", participationProgramId: "Old" };
  vi.spyOn(ProgramService.Instance, "list").mockResolvedValue({ data: { programs: [dropped] } } as never);
  vi.spyOn(service, "listTickets").mockResolvedValue([
    { id: "a", programKindId: "Old", ...used },
    { id: "b", programKindId: "New", state: "ready" },
  ] as never);
  vi.spyOn(service, "listStartDates").mockResolvedValue([joined] as never);
  vi.spyOn(service, "free").mockResolvedValue();
  vi.spyOn(service, "consume").mockResolvedValue();
  renderWithTexts(<ProgramTicketsPanel />);
  for (const name of ["Drop course", "Confirm drop course", "Feb 1", "Confirm Feb 1"]) {
    const button = await screen.findByRole<HTMLButtonElement>("button", { name });
    await vi.waitFor(() => expect(button.disabled).toBe(false));
    fireEvent.click(button);
  }
  expect(await screen.findByText("New")).toBeTruthy();
  expect(screen.queryByText("Old")).toBeNull();
});

test("tickets, also of deleted programs, can be spent on dates that clash with no upcoming one, unless they were cancelled", async () => {
  const inDays = (days: number) => machineFormat(dayjs().add(days, "day"));
  const running = { id: "running", baseName: "Now", startDate: inDays(-5), duration: 40 };
  const upcoming = { id: "upcoming", baseName: "Next", startDate: inDays(5), duration: 10 };
  const runs = [10, 30].map((days) => ({ id: `in ${days}`, startDate: inDays(days), duration: 14 }));
  const ticket = (id: string, state: string) => ({ id, baseName: id, state, programKindId: "kind" });
  const tickets = [
    ticket("Paid", "ready"),
    ticket("Its program was deleted", "consumed"),
    ticket("Taken back", "canceled"),
  ] as MemberTicket[];
  vi.spyOn(ProgramService.Instance, "list").mockResolvedValue({
    data: { programs: [running, upcoming] },
  } as never);
  vi.spyOn(ProgramTicketUserService.Instance, "listTickets").mockResolvedValue(tickets);
  vi.spyOn(ProgramTicketUserService.Instance, "listStartDates").mockResolvedValue(runs as never);

  renderWithTexts(<ProgramTicketsPanel />);
  expect(await screen.findByText("Paid")).toBeTruthy();
  expect(screen.getByText("Its program was deleted")).toBeTruthy();
  const dates = { name: dayjs().add(30, "day").format("MMM D") };
  await vi.waitFor(() => expect(screen.getAllByRole("button", dates)).toHaveLength(2));
  expect(screen.queryByRole("button", { name: dayjs().add(10, "day").format("MMM D") })).toBeNull();
  expect(screen.queryByText("Taken back")).toBeNull();
});

test("a date that is taken with one ticket isn't offered for another, and can be dropped before any list names it", async () => {
  const service = ProgramTicketUserService.Instance;
  const run = { id: "run", programKind: "kind", startDate: "2999-03-04", duration: 14 };
  const tickets = ["a", "b"].map((id) => ({ id, state: "ready", programKindId: "kind" })) as MemberTicket[];
  vi.spyOn(ProgramService.Instance, "list").mockResolvedValue({ data: { programs: [] } } as never);
  vi.spyOn(service, "listTickets").mockResolvedValue(tickets);
  vi.spyOn(service, "listStartDates").mockResolvedValue([run] as never);
  let answer = () => {};
  vi.spyOn(service, "consume").mockImplementation(() => new Promise((resolve) => (answer = resolve)));

  renderWithTexts(<ProgramTicketsPanel />);
  const dates = () => screen.getAllByRole<HTMLButtonElement>("button", { name: "Mar 4" });
  await vi.waitFor(() => expect(dates()).toHaveLength(2));
  fireEvent.click(dates()[0]!);
  fireEvent.click(screen.getByRole("button", { name: "Confirm Mar 4" }));
  expect(dates().map(({ disabled }) => disabled)).toEqual([true]);
  answer();
  expect(await screen.findAllByText("You are enrolled in Mar 4")).toHaveLength(1);

  const free = vi.spyOn(service, "free").mockResolvedValue();
  const press = async (name: string) => {
    const button = () => screen.getByRole<HTMLButtonElement>("button", { name });
    await vi.waitFor(() => expect(button().disabled).toBe(false));
    fireEvent.click(button());
  };
  await press("Drop course");
  await press("Confirm drop course");
  await vi.waitFor(() => expect(dates()).toHaveLength(2));
  expect(free).toHaveBeenCalledWith("a", "kind", "run");
});
