import { LayoutService } from "../../../core/entities/LayoutService";
import { getPath } from "../../../core/support/documents/paths";
import { safeParse } from "../../../core/support/documents/safeParse";
import { type Latest, useLatest } from "../../../core/support/state/useLatest";
import type { ChoiceOption } from "../SelectOptions";
import { asText } from "../text/asText";

/** The tasks of these contents by their handles, each once. */
export function useContentTasks(contents: readonly string[]): Latest<ChoiceOption[]> {
  const ids = [...new Set(contents)].filter(Boolean).join();
  return useLatest(() => tasksOf(ids), [ids], { keep: true });
}

async function tasksOf(contents: string): Promise<ChoiceOption[]> {
  if (!contents) return [];
  const { data } = await LayoutService.Instance.loadLayoutsFull(`given [${contents}]`);
  const tasks = new Map<string, string>();
  for (const layout of data?.layouts ?? []) {
    for (const task of Object.values(getPath(safeParse(layout?.document), "tasks") ?? {})) {
      const handle = asText(getPath(task, "handle"));
      if (handle) tasks.set(handle, asText(getPath(task, "title")));
    }
  }
  return Array.from(tasks, ([value, title]) => ({ value, display: title ? `${value} – ${title}` : value }));
}
