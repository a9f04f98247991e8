import { getPath } from "../../core/support/documents/paths";
import { asText } from "../../ui/forms/text/asText";
import { withEntry } from "../builder/entryPath";
import type { BuilderSection } from "../sections/BuilderSection";
import { LayoutRowForm } from "../sections/layout/LayoutRowForm";
import { namesakes, withName } from "../sections/names";
import { pagesOf, rowsAt, rowsPath } from "./canvasChanges";

/** The cells of each row, as the builder lists them. */
export const cellLists = (page: object): BuilderSection[] =>
  (pagesOf(page) ?? [page])
    .map((_, index) => rowsPath(page, index))
    .flatMap((rows) =>
      rowsAt(page, rows).map((_, row) => ({
        kind: "array",
        path: `${rows}[${row}].cols`,
        title: "Cells",
        form: LayoutRowForm,
      })),
    );

/** The page with another version of a part. Cells follow a data source that has a new name. */
export function withPart(page: object, path: string, part: unknown): object {
  const found = namesakes(page, `${path}.id`, cellLists(page));
  return withEntry(withName(page, asText(getPath(part, "id")), found), path, part);
}
