import { isAsSent } from "../saving/addOnce";
import { AdminDataService } from "../server/AdminDataService";
import type { Reply } from "../server/GraphClient";
import { adminGraphql, type ResultOf, type VariablesOf } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

const orgFields = adminGraphql(`
  fragment OrgFields on OrgRecord {
    name
    displayName
    id
    primaryColor
    secondaryColor
    headerColor
    actionColor
    navColor
    brandStatus
    fontColor
    imageColor
    parentId
    options
  }
`);

const statFields = adminGraphql(`
  fragment OrgStatFields on OrgStat {
    usersActive
    usersRetired
    usersDeleted
    usersTotal
    day1
    day7
    day30
    day90
    day365
  }
`);

const orgStats = adminGraphql(
  `
    query orgStats($org: Uuid!) {
      org(org: $org) {
        name
        id
      }
      orgStats(org: $org) {
        ...OrgStatFields
      }
    }
  `,
  [statFields],
);

const createChildOrg = adminGraphql(`
  mutation createChildOrg(
    $org: Uuid!
    $name: String!
    $primaryColor: String!
    $secondaryColor: String!
    $headerColor: String!
    $navColor: String!
  ) {
    createChildOrg(
      org: $org
      name: $name
      primaryColor: $primaryColor
      secondaryColor: $secondaryColor
      headerColor: $headerColor
      navColor: $navColor
    ) {
      result
    }
  }
`);

/** The org itself, the orgs below it, and how many people use it. */
export class OrgService extends AdminDataService {
  override readonly path = "org";

  override readonly itemQuery = adminGraphql(
    `
      query org($org: Uuid!) {
        org(org: $org) {
          ...OrgFields
        }
        orgChildren(org: $org) {
          name
          id
          parentId
        }
      }
    `,
    [orgFields],
  );

  override readonly listQuery = adminGraphql(
    `
      query orgWithStats($org: Uuid!) {
        org(org: $org) {
          ...OrgFields
        }
        orgChildren(org: $org) {
          name
          id
          parentId
        }
        orgStats(org: $org) {
          ...OrgStatFields
        }
      }
    `,
    [orgFields, statFields],
  );

  override readonly updateString = adminGraphql(`
    mutation updateOrg(
      $org: Uuid!
      $name: String
      $displayName: String
      $primaryColor: String
      $secondaryColor: String
      $actionColor: String
      $headerColor: String
      $imageColor: String
      $navColor: String
      $parentId: Uuid
      $fontColor: String
      $options: String
    ) {
      updateOrg(
        org: $org
        name: $name
        displayName: $displayName
        primaryColor: $primaryColor
        secondaryColor: $secondaryColor
        actionColor: $actionColor
        headerColor: $headerColor
        imageColor: $imageColor
        navColor: $navColor
        parentId: $parentId
        fontColor: $fontColor
        options: $options
      ) {
        result
      }
    }
  `);

  static get Instance(): OrgService {
    return instanceOf(OrgService);
  }

  createChild(org: Partial<VariablesOf<typeof createChildOrg>>): Promise<string | undefined> {
    return this.addOnce(org, createChildOrg, async (here) => {
      const { data } = await here.queryNoUpdate(this.listQuery, {}, { fetchPolicy: "no-cache" });
      return (data.orgChildren ?? [])
        .filter((child) => isAsSent(child, { name: org.name }))
        .map(({ id }) => id);
    });
  }

  getStats(org = this.org): Promise<Reply<ResultOf<typeof orgStats>>> {
    return this.queryNoUpdate(orgStats, { org });
  }
}
