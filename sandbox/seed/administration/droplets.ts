import type { Add } from "../newRecord";
import type { OrgStory } from "../stories/OrgStory";

export function seedDroplets({ droplets }: OrgStory, add: Add): void {
  for (const { handle, name, description, rows } of droplets) {
    const { id: dataDropletId } = add("droplets", handle, name, { description });
    for (const [index, [title, content, rule = ""]] of rows.entries()) {
      add("dropletEntries", `${handle}-${index}`, title, { dataDropletId, content, rule });
    }
  }
}
