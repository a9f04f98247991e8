import { type SwimlaneListEntry, SwimlaneListModel } from "./SwimlaneListModel";

/** The swimlanes that a query names: "given swimlanes [a, b]" holds handles, any other text means all. */
export async function loadSwimlanes(query: string): Promise<SwimlaneListEntry[]> {
  const { data } = await SwimlaneListModel.Instance.list();
  const all = (data.swimlanes ?? []).filter((swimlane) => swimlane !== null);
  const handles = givenHandles(query);
  return handles ? all.filter(({ handle }) => handles.includes(handle ?? "")) : all;
}

function givenHandles(query: string): string[] | undefined {
  if (!/given/i.test(query)) return undefined;
  return query
    .replace(/(given|swimlanes)\s*/gi, "")
    .trim()
    .replace(/^\[|\]$/g, "")
    .split(",")
    .map((handle) => handle.trim());
}
