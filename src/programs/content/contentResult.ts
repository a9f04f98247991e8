import { mergeDeep } from "../../core/support/documents/mergeDeep";
import type { ContentDispatchValues } from "../../streams/detail/ContentDispatchValues";
import type { ContentPlace } from "./ContentPlace";
import type { ContentSchema } from "./ContentTask";
import type { ContentRun } from "./contentRun";

export type ContentResult = ContentDispatchValues & { contentSchema: ContentSchema };

/** The values of the entry that a task ends with. `values` are those of the task that was opened, whatever was chosen in it. */
export function contentResult(place: ContentPlace, run: ContentRun, values = {}, seconds = 0): ContentResult {
  const result: ContentResult = {
    contentId: place.id,
    contentSchema: run.schema,
    contentHandle: place.handle,
    contentStep: run.step,
    contentTracker: place.tracker,
    contentProgram: place.program,
    contentTitle: run.title,
    selected: run.selected,
    seconds,
  };
  const known = Object.fromEntries(Object.entries(result).filter(([, value]) => value !== undefined));
  return mergeDeep(mergeDeep(run.extra ?? {}, values), known) as ContentResult;
}
