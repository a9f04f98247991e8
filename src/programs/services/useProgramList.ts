import { type ProcessedProgram, processList } from "../../core/programs/programDays";
import { AppContext } from "../../core/server/AppContext";
import { type Latest, useLatest } from "../../core/support/useLatest";
import { type ProgramRecord, ProgramService } from "./ProgramService";

export type MemberProgram = ProcessedProgram<Partial<ProgramRecord>>;

/** A member's programs by their priority. Those of others come without their plans. A new `hash` asks again. */
export function useProgramList(userId?: string, hash?: unknown): Latest<MemberProgram[]> {
  return useLatest(() => loadPrograms(userId), [userId, hash], { keep: true });
}

export async function loadPrograms(userId?: string): Promise<MemberProgram[]> {
  if (userId && userId !== AppContext.userId) {
    return processList(await ProgramService.Instance.programsForOtherUser(userId));
  }
  const { data } = await ProgramService.Instance.listNoCache({ query: "" });
  return processList(data.programs ?? []);
}
