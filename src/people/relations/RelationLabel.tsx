import { OrgSettings } from "../../core/server/OrgSettings";
import { SessionDisplayKind } from "../../core/server/SessionDisplayKind";
import { say } from "../../locales/say";
import UserCard from "./UserCard";
import type { UserRelation } from "./UserRelation";

type RelationLabelProps = {
  /** The related user. */
  id: string;
  /** As shown. */
  relation: string;
  /** "in org" or "not in org". */
  inOrg: string;
  hash?: unknown;
  r: UserRelation;
  edit: (relation: UserRelation) => void;
};

/** One related person, with what the org wants to be told about the relation. */
export default function RelationLabel({ id, relation, inOrg, hash, r, edit }: RelationLabelProps) {
  const template = OrgSettings.setting(
    SessionDisplayKind.RelatedDisplay,
    say("relations.label", "{relation}, user is {inOrg}", {
      relation: "{opts.relation}",
      inOrg: "{opts.inOrg}",
    }),
  );
  return (
    <UserCard
      id={id}
      template={template}
      templateParams={{ relation, inOrg }}
      hash={hash}
      onEdit={() => edit(r)}
    />
  );
}
