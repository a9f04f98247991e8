import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import FaIcon from "../../ui/icons/FaIcon";
import { DispatchSecurity, securityIcon } from "../record/DispatchSecurity";
import type { ReadyAddress } from "./entryAddress";

type ReadersNoteProps = Pick<ReadyAddress, "level"> & Partial<Pick<ReadyAddress, "lane" | "people">>;

/** Says who will read an entry, where it is written. */
export default function ReadersNote({ level, lane, people = [] }: ReadersNoteProps) {
  const isAboutOthers = people.some((id) => id !== AppContext.userId);
  // A private entry stays private in the lane into which it is moved. It is nobody's there, and so no coach reads it.
  const isForFew = level === DispatchSecurity.Private || level === DispatchSecurity.Admin;
  if (lane && !isForFew && !SessionService.Instance.swimlaneById(lane)) return null;
  const icon = securityIcon(level) ?? securityIcon(DispatchSecurity.Org)!;
  return (
    <p className="text-muted">
      <FaIcon icon={icon} className="me-2" />
      {lane && !isForFew ? (
        <ReadersOfLane id={lane} />
      ) : (
        textOf(lane ? DispatchSecurity.Admin : level, isAboutOthers)
      )}
    </p>
  );
}

function ReadersOfLane({ id }: { id: string }) {
  const { Instance } = SessionService;
  const name = Instance.swimlaneById(id)?.name;
  // There are lanes in which people may only post.
  if (Instance.getSwimlaneList().some((lane) => lane.id === id)) return everybodyIn(name);
  return (
    <FormattedMessage
      id="readers.box"
      defaultMessage="Only those who may read {name} can read this."
      values={{ name: <bdi>{name}</bdi> }}
    />
  );
}

const everybodyIn = (name?: string | null): ReactNode => (
  <FormattedMessage
    id="readers.org"
    defaultMessage="Everybody in {name} can read this."
    values={{ name: <bdi>{name}</bdi> }}
  />
);

function textOf(level?: string | null, isAboutOthers?: boolean): ReactNode {
  switch (level) {
    case DispatchSecurity.Public:
      return <FormattedMessage id="readers.public" defaultMessage="Everybody can read this." />;
    case DispatchSecurity.Private:
      return isAboutOthers ? (
        <FormattedMessage
          id="readers.private-other"
          defaultMessage="Only you, the person whom this is about, their coaches and the admins can read this."
        />
      ) : (
        <FormattedMessage
          id="readers.private"
          defaultMessage="Only you, your coaches and the admins can read this."
        />
      );
    case DispatchSecurity.Admin:
      return <FormattedMessage id="readers.admin" defaultMessage="Only you and the admins can read this." />;
    default:
      return everybodyIn(AppContext.orgName);
  }
}
