import { OrgSettings } from "../../core/server/OrgSettings";
import { isMissing } from "../../core/support/documents/isMissing";
import { getPath } from "../../core/support/documents/paths";
import type { Dispatch } from "../../dispatch/record/Dispatch";

/** Whose a dispatch is: the person's who wrote it, a person's for whom somebody else did, or a swimlane's. */
type TitleMode = "user" | "author" | "swimlane";

export function titleMode({ swimlaneId, userId, authorId, authorName }: Dispatch): TitleMode {
  if (swimlaneId && authorName) return "swimlane";
  if (userId && authorId && authorId !== userId) return "author";
  return swimlaneId ? "swimlane" : "user";
}

/** What the org wants to read about a dispatch beside the name of its person. */
export function asTitle(dispatch: Dispatch): string | undefined {
  const paths = OrgSettings.setting<readonly string[]>("dispatch.display", []);
  const values = [paths]
    .flat()
    .map((path) => getPath(dispatch, path))
    .filter((value) => !isMissing(value) && value !== "" && value !== 0 && value !== false);
  const joinsAll = OrgSettings.setting("dispatch.displayConnect", "and") === "and";
  return (joinsAll ? values : values.slice(0, 1)).join(", ") || undefined;
}
