import type { CaptureProperty } from "../../../dispatch/capture/CaptureProperty";

type MetricSource = {
  value?: string;
  display?: string;
  /** The name of the template that gives the group's fields. */
  $template?: string;
  $suggested?: unknown;
};

export type GenerateSettings = {
  popup?: { title?: string; $data?: { source?: MetricSource[] } };
  template?: Record<string, CaptureProperty[]>;
  /** A template text that names each group by its values. */
  title?: string;
  /** Metrics whose groups are there from the start. */
  seed?: string[];
};

/** The shared value that holds the page's groups. */
export const groupsKey = "$template";

/** A group of fields for one metric. */
export type GenerateEntry = {
  template: CaptureProperty[];
  field: string;
  title: string;
  /** Tells the groups of one metric apart. */
  api: string;
  tmpl?: string;
};

const mostGroups = 999;

/** Nothing for a metric that the list doesn't offer. */
export function makeGroup(
  metric: string,
  settings: GenerateSettings,
  groups: readonly GenerateEntry[],
): GenerateEntry | undefined {
  const source = settings.popup?.$data?.source?.find(({ value }) => value === metric);
  if (!source) return undefined;
  const used = new Set(groups.map(({ api }) => api));
  const free = Array.from({ length: mostGroups }, (_, index) => String(index + 1)).find(
    (api) => !used.has(api),
  );
  const api = free ?? String(mostGroups);
  const title = source.display ?? metric;
  return {
    template: (settings.template?.[source.$template ?? ""] ?? []).map((field) => ({
      ...structuredClone(field),
      $suggested: source.$suggested,
      $api: String(field.$api ?? "")
        .replace("{metric}", () => metric)
        .replace("{index}", () => api),
      ...(field.title !== undefined && { title: field.title.replace("{title}", () => title) }),
    })),
    field: metric,
    title,
    api,
    tmpl: settings.title,
  };
}

/** The shared value that a field of the group edits. */
export const fieldKey = ({ field }: GenerateEntry, { $api }: CaptureProperty): string =>
  String($api ?? "").replace("{field}", () => field);

/** The group's values under the short names that its heading uses. */
export function headingValues(
  group: GenerateEntry,
  values: Record<string, unknown>,
): Record<string, unknown> {
  const short = (key: string) => key.replace(`_dynamic_${group.api}_`, "").replace(group.field, "");
  return {
    ...Object.fromEntries(
      Object.entries(values)
        .filter(([key]) => key !== groupsKey)
        .map(([key, value]) => [short(key), value]),
    ),
    $title: group.title,
  };
}
