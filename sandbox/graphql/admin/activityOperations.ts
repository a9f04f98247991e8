/** One row for each thing that people wrote, from which the console draws its figures. */
import { activityOf } from "../../activity";
import type { Operations } from "../endpoint";

type Wanted = { entity: string; userId?: string; from: string; until: string };

export const activityOperations: Operations = {
  orgDashboard: ({ entity, userId, from, until }: Wanted, { org, platform }) =>
    activityOf(platform, org, entity, from, until)
      .filter(({ by }) => !userId || by === userId)
      .map((row) => ({ entity, ...row })),
};
