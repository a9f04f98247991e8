import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** Notifications that the server holds until their time. It writes them itself; an admin can only call them off. */
export class PendingNotificationService extends AdminDataService {
  override readonly path = "notifications";

  override readonly listQuery = adminGraphql(`
    query notifications($org: Uuid!) {
      notifications(org: $org) { id eventDate createdAt }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query notification($org: Uuid!, $query: String) {
      notifications(org: $org, query: $query) {
        id entity entityId eventDate updatedAt createdAt metaData
      }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteNotification($org: Uuid!, $id: Uuid!) { deleteNotification(org: $org, id: $id) { result } }
  `);
}
