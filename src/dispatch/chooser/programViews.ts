import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { AppContext } from "../../core/server/AppContext";
import { isMissing } from "../../core/support/documents/isMissing";
import { getPath } from "../../core/support/documents/paths";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { TemplateRenderer } from "../../expressions/templates/TemplateRenderer";
import type { ViewChooserEntry, ViewProgram } from "./ViewChooserEntry";

/** An entry as the chooser holds it; pending while its programs are asked for. */
export type View = ViewChooserEntry & { id: string; state?: "pending" | "error" };

/** The entries that the member may choose, with one for each of their programs where an entry stands for all. */
export function viewsOf(ls: readonly ViewChooserEntry[], programs: readonly ViewProgram[]): View[] {
  const context = { userId: AppContext.userId };
  return ls
    .map((entry, position) => ({ ...entry, id: entry.id ?? String(position) }))
    .filter(({ condition }) => !condition || RuleEngine.run(condition, context))
    .flatMap((entry): View[] => {
      if (!entry.kind) return [entry];
      if (entry.kind === "program") return ownProgramViews(entry, programs);
      return entry.kind === "query-program" && entry.list ? [entry] : [];
    });
}

function ownProgramViews(entry: View, programs: readonly ViewProgram[]): View[] {
  return [...programs]
    .sort((a, b) => (a.startDate ?? "").localeCompare(b.startDate ?? ""))
    .filter((program) => (entry.require ?? []).every((path) => !isMissing(getPath(program, path))))
    .slice(0, entry.limit)
    .map((program) => ({
      ...programView(entry, program),
      name: entry.name
        ? nameOf(entry, program)
        : [program.baseName, program.cohortName].filter(Boolean).join(" - "),
    }));
}

export function programView(entry: View, program: ViewProgram): View {
  // Whom a program query finds can come by an id of their own.
  const filled = { ...program, id: ("programId" in program && program.programId) || program.id };
  return {
    id: `${entry.id}:${program.id}`,
    name: nameOf(entry, program),
    kind: "program",
    query: ProgramQueryRewriter.updateDispatchQuery(entry.query, filled),
    users: ProgramQueryRewriter.updateUserQuery(entry.users, filled),
    swimlanes: entry.swimlanes,
    param: program,
  };
}

function nameOf({ name }: View, program: ViewProgram): string | undefined {
  return TemplateRenderer.run(name, undefined, program);
}

/** The view to begin with; nothing while its program is still being asked for. */
export function firstView(views: readonly View[], selectedId?: string | null): View | undefined {
  if (views.some(({ id, state }) => state === "pending" && selectedId?.startsWith(`${id}:`)))
    return undefined;
  const known = views.filter(({ state }) => !state);
  return known.find(({ id }) => id === selectedId) ?? known.find((view) => view.default === true) ?? known[0];
}
