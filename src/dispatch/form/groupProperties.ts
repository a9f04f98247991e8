import type { TrackerFormProperty } from "./TrackerFormProperty";

type FormPart = { property: TrackerFormProperty } | { group: string; properties: TrackerFormProperty[] };

/** The fields in their order; a group stands where its first field would. */
export function groupProperties(properties: readonly TrackerFormProperty[]): FormPart[] {
  const groups = new Map<string, TrackerFormProperty[]>();
  const parts: FormPart[] = [];
  for (const property of properties) {
    const { $group: group } = property;
    const members = group && groups.get(group);
    if (members) members.push(property);
    else if (!group) parts.push({ property });
    else {
      groups.set(group, [property]);
      parts.push({ group, properties: groups.get(group)! });
    }
  }
  return parts;
}
