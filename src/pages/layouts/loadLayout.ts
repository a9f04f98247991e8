import type { LayoutDocument } from "../LayoutDocument";
import { LayoutLoader } from "./LayoutLoader";
import { readLayout } from "./readLayout";

/** The page with an id, or that a query finds. Fails when there is none. */
export async function loadLayout(id: string): Promise<LayoutDocument> {
  const loader = new LayoutLoader();
  return readLayout(loader.getFirstDocument(await loader.page(id)));
}
