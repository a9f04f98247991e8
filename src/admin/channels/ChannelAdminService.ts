import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** An org's channels of all kinds but the managed ones. */
export class ChannelAdminService extends AdminDataService {
  override readonly path = "channels";

  override readonly listQuery = adminGraphql(`
    query adminChannels($org: Uuid!) {
      channels(org: $org) { name id kind icon color status handle }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query adminChannel($org: Uuid!, $query: String) {
      channels(org: $org, query: $query) {
        name id kind icon color status handle writePermission editPermission updatedAt createdAt
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createChannel($org: Uuid!, $kind: String, $status: String) {
      createChannel(org: $org, kind: $kind, status: $status)
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateChannel(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $kind: String
      $icon: String
      $color: String
      $status: String
      $handle: String
      $writePermission: String
      $editPermission: String
    ) {
      updateChannel(
        org: $org
        id: $id
        name: $name
        kind: $kind
        icon: $icon
        color: $color
        status: $status
        handle: $handle
        writePermission: $writePermission
        editPermission: $editPermission
      )
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteChannel($org: Uuid!, $id: Uuid!) { deleteChannel(org: $org, id: $id) }
  `);
}
