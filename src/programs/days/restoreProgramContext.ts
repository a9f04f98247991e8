import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";

/** A reload forgets from which program's day a task was started. Its address still knows. */
export function restoreProgramContext(program?: string | null, day?: string | null): void {
  if (!program || !day || AppContext.getProgramContext()) return;
  const source = SessionService.Instance.getPrograms().find(({ id }) => id === program);
  if (source) AppContext.saveProgramContext(source, day);
}
