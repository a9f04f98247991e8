import { AppContext } from "../../core/server/AppContext";
import type { ProgramSummary } from "../../core/server/orgSessionDocument";
import { SessionService } from "../../core/server/SessionService";
import { dayjs } from "../../core/support/dates/dates";
import { countSteps } from "../../core/support/documents/steps";
import type { ProgramTest } from "./ConditionCallbacks";

/** What the signed-in person belongs to in the current org, and the tests that conditions make on it. */
export const memberships = {
  groups: (): string[] => AppContext.groups,
  programs(): ProgramSummary[] {
    const programs = SessionService.Instance.getPrograms();
    // Whoever asks compares the dates of each.
    countSteps(50 * programs.length);
    return programs;
  },
  membership: (): string[] => [AppContext.membershipStatus],
  labels: () => SessionService.Instance.getLabels().map((label) => label?.handle),

  testUserMembership: (list: unknown[]): boolean => AppContext.groups.some((group) => list.includes(group)),
  testExternalStatus: (list: unknown[]): boolean =>
    Boolean(AppContext.membershipStatus) && list.includes(AppContext.membershipStatus),
  testUserLabels: (list: unknown[]): boolean => memberships.labels().some((label) => list.includes(label)),

  didProgram: (handles: unknown[]): boolean => memberships.checkList(memberships.programs(), handles),

  /** Whether one of the programs began more than a week ago; it may have ended since. */
  checkList(programs: ProgramSummary[], handles: unknown[]): boolean {
    const weekAgo = dayjs().subtract(7, "day");
    return programs.some(
      ({ baseHandle, startDate }) => handles.includes(baseHandle) && dayjs(startDate).isBefore(weekAgo),
    );
  },

  /** Whether one of the programs, named by its own handle or by its group's, is running now. */
  activeList(kind: ProgramTest, programs: ProgramSummary[], handles: unknown[]): boolean {
    const now = dayjs();
    return programs.some(({ baseHandle, programGroup, startDate, duration }) => {
      const start = dayjs(startDate);
      const isRunning = !now.isBefore(start) && !now.isAfter(start.add(duration ?? 0, "day"));
      return isRunning && handles.includes(kind === "program-group" ? programGroup : baseHandle);
    });
  },
};
