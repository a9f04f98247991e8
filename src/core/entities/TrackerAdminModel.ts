import { AdminDataService } from "../server/AdminDataService";
import { adminGraphql } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

const trackerFields = adminGraphql(`
  fragment trackerFields on Tracker {
    name
    displayName
    id
    icon
    status
    color
    displayFormat
    displayExpression
    serviceName
    description
    createdAt
    updatedAt
    hasBody
    handle
    handleGroup
    share
    notificationIcon
    notificationTemplate
    config
  }
`);

/** The org's trackers as its admins build them. */
export class TrackerAdminModel extends AdminDataService {
  override readonly path = "trackers";

  override readonly listQuery = adminGraphql(`
    query adminTrackers($org: Uuid!) {
      trackers(org: $org) {
        name
        displayName
        handle
        id
        icon
        color
        status
      }
    }
  `);

  override readonly itemQuery = adminGraphql(
    `
    query adminTracker($org: Uuid!, $query: String) {
      trackers(org: $org, query: $query) {
        ...trackerFields
        schemaText
      }
    }
  `,
    [trackerFields],
  );

  override readonly createString = adminGraphql(`
    mutation createTracker($org: Uuid!) {
      createTracker(org: $org)
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateTracker(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $displayName: String
      $description: String
      $color: String
      $icon: String
      $status: String
      $displayFormat: String
      $displayExpression: String
      $schemaText: String
      $handle: String
      $handleGroup: String
      $share: String
      $notificationIcon: String
      $notificationTemplate: String
      $config: String
    ) {
      updateTracker(
        org: $org
        id: $id
        name: $name
        displayName: $displayName
        description: $description
        displayFormat: $displayFormat
        color: $color
        icon: $icon
        status: $status
        schemaText: $schemaText
        displayExpression: $displayExpression
        handle: $handle
        share: $share
        handleGroup: $handleGroup
        notificationIcon: $notificationIcon
        notificationTemplate: $notificationTemplate
        config: $config
      )
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteTracker($org: Uuid!, $id: Uuid!) {
      deleteTracker(org: $org, id: $id) {
        result
      }
    }
  `);

  static get Instance(): TrackerAdminModel {
    return instanceOf(TrackerAdminModel);
  }
}
