import type { FieldSpec } from "../../../ui/forms/FieldSpec";

const written = "“period:P3D” opens it three days ahead, “match:YYYY-WW” when its week begins.";

const lock = (help: string): FieldSpec => ({ path: "lock", resource: "admin.form.lock", config: { help } });

/** Until when a day's task or picture stays closed. */
export const lockFields = {
  ofTask: lock(`The task is closed until its day comes near: ${written}`),
  ofPicture: lock(`For the pictures of the days; each task has a lock of its own. ${written}`),
};
