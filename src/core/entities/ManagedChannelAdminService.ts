import { AdminDataService } from "../server/AdminDataService";
import { adminGraphql } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

/** Channels in which each member talks with all who handle them. */
export class ManagedChannelAdminService extends AdminDataService {
  override readonly path = "managedChannels";

  override readonly listQuery = adminGraphql(`
    query adminManagedChannels($org: Uuid!) {
      managedChannels(org: $org) { name id icon color status welcome description handle }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query adminManagedChannel($org: Uuid!, $query: String) {
      managedChannels(org: $org, query: $query) {
        name id icon color status handle welcome description updatedAt createdAt
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createManagedChannel($org: Uuid!, $status: String) {
      createManagedChannel(org: $org, status: $status) { result }
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateManagedChannel(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $icon: String
      $color: String
      $status: String
      $handle: String
      $description: String
      $welcome: String
    ) {
      updateManagedChannel(
        org: $org
        id: $id
        name: $name
        icon: $icon
        color: $color
        status: $status
        handle: $handle
        description: $description
        welcome: $welcome
      ) { result }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteManagedChannel($org: Uuid!, $id: Uuid!) {
      deleteManagedChannel(org: $org, id: $id) { result }
    }
  `);

  static get Instance(): ManagedChannelAdminService {
    return instanceOf(ManagedChannelAdminService);
  }
}
