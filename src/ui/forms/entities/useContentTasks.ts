import { LayoutService } from "../../../core/entities/LayoutService";
import { EntityQuery } from "../../../core/server/EntityQuery";
import { getPath } from "../../../core/support/documents/paths";
import { safeParse } from "../../../core/support/documents/safeParse";
import { type Latest, useLatest } from "../../../core/support/state/useLatest";
import type { ChoiceOption } from "../SelectOptions";
import { asText } from "../text/asText";

/** The tasks of these contents by their handles, each once. */
export function useContentTasks(contents: readonly string[]): Latest<ChoiceOption[]> {
  const ids = [...new Set(contents)].filter(Boolean);
  return useLatest(() => tasksOf(ids), [ids.join()], { keep: true });
}

async function tasksOf(contents: readonly string[]): Promise<ChoiceOption[]> {
  // Several can only be asked for by their handles, which few of them have.
  const answers = await Promise.all(
    contents.map((content) => LayoutService.Instance.loadLayoutsFull(EntityQuery.item(content))),
  );
  const tasks = new Map<string, string>();
  for (const layout of answers.flatMap(({ data }) => data?.layouts ?? [])) {
    for (const task of Object.values(getPath(safeParse(layout?.document), "tasks") ?? {})) {
      const handle = asText(getPath(task, "handle"));
      if (handle) tasks.set(handle, asText(getPath(task, "title")));
    }
  }
  return Array.from(tasks, ([value, title]) => ({ value, display: title ? `${value} – ${title}` : value }));
}
