import { LabelService } from "../../core/entities/LabelService";
import { EntityKind } from "../../core/support/records/EntityKind";
import { UserLabelService } from "../users/UserLabelService";
import MembershipTable, { type Memberships } from "./MembershipTable";

/** The org's labels for people, ticked where a user carries them. */
export default function UserLabelMembership({ id }: { id: string }) {
  return (
    <MembershipTable
      userId={id}
      load={loadLabels}
      add={(userId, labelId) => UserLabelService.Instance.addLabelUser(userId, labelId)}
      remove={(userId, labelId) => UserLabelService.Instance.removeLabelUser(userId, labelId)}
    />
  );
}

async function loadLabels(userId: string): Promise<Memberships> {
  const [labels, carried] = await Promise.all([
    LabelService.Instance.listFetch({}, { fetchPolicy: "no-cache" }),
    UserLabelService.Instance.labelsByUser(userId).refetch(),
  ]);
  return {
    all: (labels.data?.labels ?? []).filter(({ kind }) => !kind || kind === EntityKind.User),
    held: new Set((carried.data?.labelUsers ?? []).map(({ labelId }) => labelId)),
  };
}
