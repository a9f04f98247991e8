import { isAsSent } from "../../core/saving/addOnce";
import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";

const dropletEntries = adminGraphql(`
  query dropletEntries($org: Uuid!, $droplet: Uuid!) {
    dropletEntries(org: $org, droplet: $droplet) {
      id dataDropletId name content notes rule opts status createdAt updatedAt
    }
  }
`);
const addDataDropletEntry = adminGraphql(`
  mutation addDataDropletEntry(
    $org: Uuid!, $droplet: Uuid!, $name: String, $content: String, $notes: String, $rule: String,
    $opts: String, $status: String
  ) {
    addDataDropletEntry(
      org: $org, droplet: $droplet, name: $name, content: $content, notes: $notes, rule: $rule,
      opts: $opts, status: $status
    ) { result id }
  }
`);
const updateDataDropletEntry = adminGraphql(`
  mutation updateDataDropletEntry(
    $org: Uuid!, $id: Uuid!, $name: String, $status: String, $notes: String, $opts: String,
    $content: String, $rule: String
  ) {
    updateDataDropletEntry(
      org: $org, id: $id, name: $name, status: $status, notes: $notes, opts: $opts, content: $content,
      rule: $rule
    ) { result }
  }
`);
const deleteDataDropletEntry = adminGraphql(`
  mutation deleteDataDropletEntry($org: Uuid!, $id: Uuid!) {
    deleteDataDropletEntry(org: $org, id: $id) { result }
  }
`);

/** A row of a droplet, which is a small table that an org keeps. */
export type DropletEntry = NonNullable<ResultOf<typeof dropletEntries>["dropletEntries"]>[number] & {
  id: string;
};

/** The rows of droplets, for admins and for the groups that may use them. */
export class DropletService extends AdminDataService {
  override readonly path = "dropletEntries";

  static get Instance(): DropletService {
    return instanceOf(DropletService);
  }

  /** As the server has them now. */
  async listDroplet(droplet: string): Promise<DropletEntry[]> {
    return this.recordsIn(await this.queryNoUpdate(dropletEntries, { droplet }, { fetchPolicy: "no-cache" }));
  }

  /** Answers the id of the new row. */
  saveDropletEntry(droplet: string, fields: Partial<DropletEntry>): Promise<string | undefined> {
    return this.addOnce({ ...fields, droplet }, addDataDropletEntry, async (here) => {
      const rows = await here.listDroplet(droplet);
      return rows.filter((row) => isAsSent(row, fields)).map(({ id }) => id);
    });
  }

  async updateDropletEntry(entry: DropletEntry): Promise<void> {
    await this.mutate(entry, updateDataDropletEntry);
  }

  async deleteDropletEntry(id: string): Promise<void> {
    await this.mutate({ id }, deleteDataDropletEntry);
  }
}
