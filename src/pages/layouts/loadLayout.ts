import { NotThere } from "../../core/support/NotThere";
import type { LayoutDocument } from "../LayoutDocument";
import { LayoutLoader } from "./LayoutLoader";
import { readLayout } from "./readLayout";

/** The page with an id, or that a query finds. Fails when there is none. */
export async function loadLayout(id: string): Promise<LayoutDocument> {
  const loader = new LayoutLoader();
  const reply = await loader.item(id);
  if (!loader.hasDocument(reply)) throw new NotThere(`There is no page ${id}`);
  return readLayout(loader.getFirstDocument(reply));
}
