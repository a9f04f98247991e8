import { act, renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { SessionService } from "../../core/server/SessionService";
import { sessionChanges } from "../../core/server/sessionChanges";
import { ProgramService } from "./ProgramService";
import { ProgramTicketUserService } from "./ProgramTicketUserService";
import { useProgramList } from "./useProgramList";

test("a screen that stays open shows the program that its reader was put into meanwhile", async () => {
  let programs = [{ id: "first", startDate: "2024-03-01", duration: 28 }];
  vi.spyOn(SessionService.Instance, "getPrograms").mockImplementation(() => programs as never);
  vi.spyOn(ProgramService.Instance, "list").mockImplementation(async () => ({ data: { programs } }) as never);
  const { result } = renderHook(() => useProgramList());
  await vi.waitFor(() => expect(result.current.data).toHaveLength(1));

  programs = [...programs, { id: "second", startDate: "2024-03-08", duration: 28 }];
  act(() => sessionChanges.announce());
  await vi.waitFor(() => expect(result.current.data).toHaveLength(2));

  programs = programs.map((program) => ({ ...program, baseDocument: '{"days":[]}' }));
  act(() => sessionChanges.announce());
  await vi.waitFor(() => expect(result.current.data?.[0]?.baseDocument).toBe('{"days":[]}'));
});

test("a program that was joined a moment ago comes where the server lists it late", async () => {
  vi.useFakeTimers();
  fakeSession();
  fakePlatform({ programJoin: { programJoin: { result: true } } });
  let programs: object[] = [];
  vi.spyOn(SessionService.Instance, "getPrograms").mockImplementation(() => programs as never);
  vi.spyOn(SessionService.Instance, "renewOrg").mockImplementation(async () => sessionChanges.announce());
  vi.spyOn(ProgramService.Instance, "list").mockImplementation(async () => ({ data: { programs } }) as never);
  await ProgramTicketUserService.Instance.join("kind", "run");
  const { result } = renderHook(() => useProgramList());
  await act(() => vi.advanceTimersByTimeAsync(1500));
  expect(result.current.data).toEqual([]);

  programs = [{ id: "run", startDate: "2024-03-08", duration: 28 }];
  await act(() => vi.advanceTimersByTimeAsync(3500));
  expect(result.current.data).toHaveLength(1);
});
