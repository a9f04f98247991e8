import { getPath } from "../../../core/support/documents/paths";

/** A tracker's form keeps the value of "meal.what" as the "what" of "meal". */
export const sharedValue = (shared: Readonly<Record<string, unknown>>, name: string): unknown =>
  name in shared ? shared[name] : getPath(shared, name);
