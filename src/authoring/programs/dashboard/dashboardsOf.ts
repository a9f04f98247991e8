import type { ProgramBaseDocument } from "../../../core/programs/ProgramPlan";
import { Util } from "../../../core/support/Util";

type Kind = { document?: string | null };
type Dashboards = Readonly<Record<string, string>>;

/** Plans can hold a year of days, and the screen is drawn often. */
const known = new WeakMap<Kind, Dashboards>();

/** The pages that the plan of a program kind names for its trainers, by the names that they see. */
export function dashboardsOf(kind: Kind): Dashboards {
  const dashboards = known.get(kind) ?? readDashboards(kind);
  known.set(kind, dashboards);
  return dashboards;
}

function readDashboards({ document }: Kind): Dashboards {
  const plan = Util.safeParse<ProgramBaseDocument | null | undefined>(document);
  const pages: [string, unknown][] = Object.entries(plan?.program?.dashboard ?? {});
  return Object.fromEntries(pages.filter((page): page is [string, string] => typeof page[1] === "string"));
}

/** The chosen one, as long as the kind has it. */
export function shownDashboard(kind: Kind, chosen?: string): string | undefined {
  const names = Object.keys(dashboardsOf(kind));
  return names.find((name) => name === chosen) ?? names[0];
}
