import { type Latest, useLatest } from "../support/state/useLatest";
import { CohortService, type ProgramCohort } from "./CohortService";
import { useRenewal } from "./useRenewal";

/** The cohorts of a program, also after one was added or removed; `count` tells who is in them. */
export function useCohorts(programId: string, { count = false } = {}): Latest<ProgramCohort[]> {
  const cohorts = useLatest(async () => {
    const model = CohortService.Instance;
    const question = count ? model.listByProgramWithCounts(programId) : model.listByProgram(programId);
    return model.recordsIn<ProgramCohort>(await question.refetch());
  }, [programId, count]);
  useRenewal(CohortService.Instance, cohorts);
  return cohorts;
}
