import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import FaIcon from "../../ui/icons/FaIcon";
import { DispatchSecurity, securityIcon } from "../record/DispatchSecurity";

type ReadersNoteProps = {
  /** Without one it is the org's. */
  level?: string | null;
  /** Whoever reads a swimlane reads all of it, whatever the level. */
  swimlaneId?: string | null;
  isAboutOthers?: boolean;
};

/** Says who will read an entry, where it is filled in. */
export default function ReadersNote({ level, swimlaneId, isAboutOthers }: ReadersNoteProps) {
  const swimlane = SessionService.Instance.getSwimlaneList().find(({ id }) => id === swimlaneId);
  const icon = securityIcon(swimlaneId ? undefined : level) ?? securityIcon(DispatchSecurity.Org)!;
  return (
    <p className="text-muted">
      <FaIcon icon={icon} className="me-2" />
      {swimlaneId ? allOf(swimlane?.name) : textOf(level, isAboutOthers)}
    </p>
  );
}

const allOf = (name?: string | null): ReactNode => (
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
          id="security.private-readers"
          defaultMessage="The person whom this is about can read it, too."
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
      return allOf(AppContext.orgName);
  }
}
