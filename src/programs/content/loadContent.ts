import { LayoutLoader } from "../../pages/layouts/LayoutLoader";
import type { ContentDocument } from "./ContentTask";
import { readContent } from "./readContent";

/** The tasks of a program's day as they are played. */
export async function loadContent(id: string): Promise<ContentDocument> {
  const loader = new LayoutLoader();
  return readContent(loader.getFirstDocument(await loader.page(id)));
}
