import { readProgramPlan } from "../../../core/programs/readProgramPlan";

type Kind = { name?: string | null; document?: string | null };
type Dashboards = Readonly<Record<string, string>>;

/** Plans can hold a year of days, and the screen is drawn often. */
const known = new WeakMap<Kind, Dashboards>();

/** The pages that the plan of a program kind names for its trainers, by the names that they see. */
export function dashboardsOf(kind: Kind): Dashboards {
  const dashboards =
    known.get(kind) ?? readProgramPlan(kind.document, `The plan of "${kind.name}"`)?.program?.dashboard ?? {};
  known.set(kind, dashboards);
  return dashboards;
}

/** The chosen one, as long as the kind has it. */
export function shownDashboard(kind: Kind, chosen?: string): string | undefined {
  const names = Object.keys(dashboardsOf(kind));
  return names.find((name) => name === chosen) ?? names[0];
}
