import { type ProcessedProgram, processList } from "../../core/programs/programDays";
import { AppContext } from "../../core/server/AppContext";
import { knownFirst } from "../../core/server/knownFirst";
import { useSession } from "../../core/server/useSession";
import { contentText } from "../../core/support/documents/sameContent";
import { type Latest, useLatest } from "../../core/support/state/useLatest";
import { type ProgramRecord, ProgramService } from "./ProgramService";

export type MemberProgram = ProcessedProgram<Partial<ProgramRecord>>;

/** A member's programs by their priority. Those of others come without their plans. A new `hash` asks again. */
export function useProgramList(userId?: string, hash?: unknown): Latest<MemberProgram[]> {
  const session = useSession();
  const isOwn = !userId || userId === AppContext.userId;
  // A screen can stay open for days, while its reader is put into a program, or a plan changes.
  const joined = isOwn && contentText(session.getPrograms());
  return useLatest((showKnown) => loadPrograms(userId, showKnown), [userId, hash, joined], { keep: true });
}

async function loadPrograms(userId: string | undefined, showKnown: (programs: MemberProgram[]) => void) {
  const service = ProgramService.Instance;
  if (userId && userId !== AppContext.userId) {
    return processList<Partial<ProgramRecord>>(await service.programsForOtherUser(userId));
  }
  return knownFirst<MemberProgram[]>(async (options) => {
    const { data } = await service.list({ query: "" }, options);
    return data && processList(data.programs ?? []);
  }, showKnown);
}
