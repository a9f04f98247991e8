import { LayoutService } from "../../../core/entities/LayoutService";
import { EntityQuery } from "../../../core/server/EntityQuery";
import { getPath } from "../../../core/support/documents/paths";
import { safeParse } from "../../../core/support/documents/safeParse";
import { type Latest, useLatest } from "../../../core/support/state/useLatest";
import { aFewAtATime } from "../../../core/support/timing/aFewAtATime";
import { throttle } from "../../../core/support/timing/debounce";
import type { ChoiceOption } from "../SelectOptions";
import { asText } from "../text/asText";

/** The tasks of these contents by their handles, each once. One that can't be had keeps none of the others back. */
export function useContentTasks(contents: readonly string[]): Latest<ChoiceOption[]> {
  const ids = [...new Set(contents)].filter(Boolean);
  return useLatest(
    async (showPart) => {
      const documents = new Map<string, unknown>();
      const tasks = () => tasksIn(ids.map((id) => documents.get(id)));
      // Nobody waits for the last one to choose from the others.
      const showSome = throttle(() => showPart(tasks()), 1000, { leading: false });
      // Several can only be asked for by their handles, which few of them have. A long program has hundreds.
      const reading = aFewAtATime(ids, async (id) => {
        const { data } = await LayoutService.Instance.loadLayoutsFull(EntityQuery.item(id));
        documents.set(id, safeParse(data?.layouts?.[0]?.document));
        showSome();
      });
      await reading.finally(() => {
        showSome.cancel();
        showPart(tasks());
      });
      return tasks();
    },
    [ids.join()],
    { keep: true },
  );
}

function tasksIn(documents: readonly unknown[]): ChoiceOption[] {
  const tasks = new Map<string, string>();
  for (const task of documents.flatMap((document) => Object.values(getPath(document, "tasks") ?? {}))) {
    const handle = asText(getPath(task, "handle"));
    if (handle) tasks.set(handle, asText(getPath(task, "title")));
  }
  return Array.from(tasks, ([value, title]) => ({ value, display: title ? `${value} – ${title}` : value }));
}
