import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { machineFormat } from "../../core/support/dates";
import type { ContentPlace } from "./ContentPlace";

/** A reload forgets from which program's day the task was started. Its address still knows. */
export function restoreProgramContext({ program, date }: ContentPlace): void {
  if (!date || AppContext.getProgramContext()) return;
  const source = SessionService.Instance.getPrograms().find(({ id }) => id === program);
  if (source) AppContext.saveProgramContext(source, machineFormat(date));
}
