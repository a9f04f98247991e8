import { AdminDataService } from "../../../core/server/AdminDataService";
import type { Reply } from "../../../core/server/GraphClient";
import { adminGraphql, type ResultOf } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";
import { isSamePerson } from "../../../core/server/nextSession";
import { EntityStatus } from "../../../core/support/records/EntityStatus";
import { Role } from "../../../core/support/records/Role";
import { AdminUserService } from "../../../people/users/AdminUserService";
import { addOrgMember } from "../../orgs/OrgMemberModel";

const findUserBy = adminGraphql(`
  query findUserBy($org: Uuid, $email: String, $externalId: String, $mobile: String, $name: String) {
    findUserBy(org: $org, email: $email, externalId: $externalId, mobile: $mobile, name: $name) {
      id
      email
      name
      timezone
      memberStatus
    }
  }
`);

export type FoundUser = NonNullable<ResultOf<typeof findUserBy>["findUserBy"]>[number];

export type FinderField = "name" | "email" | "mobile" | "externalId";

/** People whom the platform knows, also those who are no members of the org yet. */
export class UserFinderService extends AdminDataService {
  override readonly path = "findUserBy";

  static get Instance(): UserFinderService {
    return instanceOf(UserFinderService);
  }

  findByField(field: FinderField, value: string): Promise<Reply<ResultOf<typeof findUserBy>>> {
    return this.queryNoUpdate(findUserBy, { [field]: value }, { fetchPolicy: "network-only" });
  }

  addMember(userId: string): Promise<Reply<ResultOf<typeof addOrgMember>>> {
    // Lists of people follow what is changed through their own service.
    return this.visit.of(AdminUserService.Instance).mutate({ userId, role: Role.User }, addOrgMember);
  }

  /** Somebody with this address who was let out of the org. */
  async findFormer(email: string): Promise<string | undefined> {
    const { data } = await this.findByField("email", email);
    // The search can find others, too, whose address is only like it.
    const former = data.findUserBy?.find(
      (user) => user.memberStatus === EntityStatus.Retired && isSamePerson(user.email ?? "", email.trim()),
    );
    return former?.id ?? undefined;
  }
}
