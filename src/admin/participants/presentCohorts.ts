import { CohortService } from "../../core/entities/CohortService";
import { PendingValues } from "../../core/saving/PendingValues";
import { notices } from "../../ui/notices/notices";

/** Which cohorts programs have, until an admin removes them. */
export const presentCohorts = new PendingValues<boolean, readonly [cohortId: string, programId: string]>({
  name: "cohorts",
  async read([cohortId, programId], visit) {
    const { data } = await visit
      .of(CohortService.Instance)
      .listFetch({ programId }, { fetchPolicy: "no-cache" });
    return Boolean(data.programCohorts?.some(({ id }) => id === cohortId));
  },
  write: ([id, programId], _value, _now, visit) => visit.of(CohortService.Instance).delete({ id, programId }),
  tell: (failure) =>
    notices.fail(failure, {
      id: "admin.list.not-removed",
      defaultMessage: "This could not be removed. Please try again.",
    }),
});
