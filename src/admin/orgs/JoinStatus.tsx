import { CircularProgress, Link } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import { Link as RouterLink } from "react-router";
import FaIcon from "../../ui/components/FaIcon";
import TextLink from "../../ui/components/TextLink";
import type { ChildOrgNode } from "./childOrgTree";
import type { useJoiningOrgs } from "./useJoiningOrgs";

type Props = { org: ChildOrgNode; joining: ReturnType<typeof useJoiningOrgs> };

/** The way into an org for its members, or the offer to become one. */
export default function JoinStatus({ org: { id, name }, joining }: Props) {
  const { formatMessage } = useIntl();
  if (joining.isMember(id)) {
    return (
      <Link
        component={RouterLink}
        underline="none"
        to={`/${id}/start`}
        aria-label={formatMessage({ id: "admin.orgs.open", defaultMessage: "Open {name}" }, { name })}
      >
        <FaIcon icon="fas fa-check" /> <FaIcon icon="far fa-link" />
      </Link>
    );
  }
  if (joining.isJoining(id)) {
    return (
      <CircularProgress
        size={16}
        aria-label={formatMessage({ id: "admin.orgs.joining", defaultMessage: "Joining" })}
      />
    );
  }
  return (
    <TextLink
      aria-label={formatMessage({ id: "admin.orgs.join-named", defaultMessage: "Join {name}" }, { name })}
      onClick={() => joining.join(id)}
    >
      <FormattedMessage id="admin.orgs.join" defaultMessage="Join" />
    </TextLink>
  );
}
