import { LabelService } from "../../core/entities/LabelService";
import { EntityKind } from "../../core/support/records/EntityKind";
import { labeledPeople } from "../users/memberships";
import { UserLabelService } from "../users/UserLabelService";
import MembershipTable from "./MembershipTable";

/** The org's labels for people, ticked where a user carries them. */
export default function UserLabelMembership({ id }: { id: string }) {
  return <MembershipTable userId={id} load={loadLabels} memberships={labeledPeople} />;
}

const loadLabels = (userId: string) =>
  Promise.all([
    LabelService.Instance.listFetch({}, { fetchPolicy: "no-cache" }).then(({ data }) =>
      (data?.labels ?? []).filter(({ kind }) => !kind || kind === EntityKind.User),
    ),
    UserLabelService.Instance.labelsOf(userId),
  ]);
