import { AppContext } from "../server/AppContext";

/** What the placeholders of a query can be filled from: an enrolment, or the few fields that the query uses. */
type ProgramQueryFields = {
  id?: string | null;
  cohortId?: string | null;
  startDate?: string | null;
  duration?: number | null;
  /** A user's id. */
  context?: string | null;
};

/** Fills the placeholders of org-written queries, such as "given program[$program] and $span". */
export const ProgramQueryRewriter = {
  updateDispatchQuery(
    query: string | null | undefined,
    program: ProgramQueryFields,
    unit = "days",
  ): string | undefined {
    if (!query) return undefined;
    const { id, cohortId, startDate, duration, context } = program;
    const span = `${query.includes("from") ? "" : "from "}${startDate} to +${duration ?? 0} ${unit}`;
    const filled = query.replace(/\$program/gi, () => id ?? "").replace(/\$cohort/gi, () => cohortId ?? "");
    return ProgramQueryRewriter.replaceSpan(filled, startDate ? span : "")?.replace(
      /\$context/gi,
      () => context || AppContext.userId,
    );
  },

  updateUserQuery(query: string | null | undefined, program: ProgramQueryFields): string | undefined {
    if (!query) return undefined;
    return query.replace("$program", () => program.id ?? "").replace("$cohort", () => program.cohortId ?? "");
  },

  replaceSpan(query: string | null | undefined, span: string): string | undefined {
    return query ? query.replace(/\$span/gi, () => span) : undefined;
  },
};
