import type { ProgramQueryPage } from "../../core/programs/programQuery";

/** One program that a member is or was in. */
export type ProgramEnrolment = NonNullable<ProgramQueryPage["entries"]>[number];
