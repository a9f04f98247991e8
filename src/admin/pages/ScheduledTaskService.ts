import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** Scripts that the server runs by the clock. */
export class ScheduledTaskService extends AdminDataService {
  override readonly path = "jobs";

  override readonly listQuery = adminGraphql(`
    query jobs($org: Uuid!) {
      jobs(org: $org) { name id status }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query job($org: Uuid!, $query: String) {
      jobs(org: $org, query: $query) {
        name id timezone cron next triggerUid kind status lastRun lastStatus options updatedAt createdAt
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createJob($org: Uuid!) { createJob(org: $org) { id } }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateJob(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $status: String
      $timezone: String
      $cron: String
      $triggerUid: Uuid
      $options: String
    ) {
      updateJob(
        org: $org
        id: $id
        name: $name
        status: $status
        timezone: $timezone
        cron: $cron
        triggerUid: $triggerUid
        options: $options
      ) { id }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteJob($org: Uuid!, $id: Uuid!) { deleteJob(org: $org, id: $id) { result } }
  `);
}
