import type { ProgramTaskItem, TaskContainer } from "../../core/programs/ProgramPlan";
import { variantFromHandle } from "../../core/programs/ProgramPlan";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { machineFormat } from "../../core/support/dates/dates";
import { getDocumentForMaintenance } from "../days/seriesDay";

type Source = { id?: string | null; jsonBase?: unknown };

/** Remembers for which program and day a task is done, and gives the address of its screen. */
export function startTask(
  source: Source,
  item: ProgramTaskItem,
  container: TaskContainer,
  shownDate: string,
): string | undefined {
  const variant = variantFromHandle(source, item.variant);
  if (!variant) return undefined;
  const date = variant.useDate === "now" ? machineFormat(new Date()) : shownDate;
  AppContext.saveProgramContext(source, date);
  const { tracker, actionId, handle } = variant;
  const content = (id: string | undefined, program: string | null | undefined) =>
    path("content", id, date, program, tracker, handle, "new");
  switch (variant.action) {
    case "dispatch": {
      const values = SessionService.Instance.setNavigationOptions(variant.values ?? {});
      return path("action", "dispatch", tracker, date, values) + startedOn(source, date);
    }
    case "wiki":
    case "form":
      return path("action", variant.action, actionId) + startedOn(source, date);
    case "maintenance": {
      const [, document, id] = getDocumentForMaintenance(variant.maintenance, shownDate);
      return content(document, id);
    }
    default:
      return content(container.id, source.id);
  }
}

/** Which program's day an action belongs to, for a page that is loaded again. */
const startedOn = ({ id }: Source, day: string): string =>
  id ? `?${new URLSearchParams({ program: id, day })}` : "";

/** Segments keep their places, also where a plan leaves one out. */
const path = (...segments: (string | null | undefined)[]): string =>
  ["", AppContext.orgId, ...segments.map((segment) => encodeURIComponent(segment || "~"))].join("/");
