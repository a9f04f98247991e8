/*
 * Holds the query that lists an org's swimlanes and the shape in which callers read them; they go
 * through the one Instance and the inherited list().
 */
import { graphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

/**
 * Any field can be null or missing, so readers bring a fallback, such as empty text for a name
 * when sorting.
 */
export type SwimlaneListEntry = {
  id?: string | null;
  name?: string | null;
  icon?: string | null;
  color?: string | null;
  handle?: string | null;
};

/** The org's swimlanes, as every member may list them. */
export class SwimlaneListModel extends UserDataService {
  override readonly listQuery = graphql(`
    query swimlanes($org: Uuid!) {
      swimlanes(org: $org) {
        name
        id
        icon
        color
        handle
        status
        share
      }
    }
  `);

  static get Instance(): SwimlaneListModel {
    return instanceOf(SwimlaneListModel);
  }
}
