import { type ChangingList, useChangingList } from "../../core/entities/useChangingList";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { type AdminEntity, fetchEntities } from "./AdminEntity";

export type EntityList = ChangingList<AdminEntity>;

/** All records of a page. */
export const useEntityList = (model: AdminDataService): EntityList =>
  useChangingList(model, () => fetchEntities(model), [model]);
