import { CircularProgress, Link } from "@mui/material";
import { useRef } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Link as RouterLink } from "react-router";
import TextLink from "../../ui/buttons/TextLink";
import { takeLostFocus } from "../../ui/focus/lostFocus";
import FaIcon from "../../ui/icons/FaIcon";
import type { ChildOrgNode } from "./childOrgTree";
import type { useJoiningOrgs } from "./useJoiningOrgs";

type Props = { org: ChildOrgNode; joining: ReturnType<typeof useJoiningOrgs> };

/** The way into an org for its members, or the offer to become one. */
export default function JoinStatus({ org: { id, name }, joining }: Props) {
  const { formatMessage } = useIntl();
  const hasPressed = useRef(false);
  const isJoining = joining.isJoining(id);

  if (joining.isMember(id)) {
    return (
      <Link
        // Takes the focus from the offer whose place it takes.
        ref={(link) => {
          if (hasPressed.current) takeLostFocus(link);
          hasPressed.current = false;
        }}
        component={RouterLink}
        underline="none"
        to={`/${id}/start`}
        aria-label={formatMessage({ id: "admin.orgs.open", defaultMessage: "Open {name}" }, { name })}
      >
        <FaIcon icon="fas fa-check" /> <FaIcon icon="far fa-link" />
      </Link>
    );
  }
  return (
    <TextLink
      aria-label={formatMessage({ id: "admin.orgs.join-named", defaultMessage: "Join {name}" }, { name })}
      aria-busy={isJoining}
      onClick={() => {
        hasPressed.current = true;
        if (!isJoining) void joining.join(id);
      }}
    >
      {isJoining ? (
        <CircularProgress size={16} />
      ) : (
        <FormattedMessage id="admin.orgs.join" defaultMessage="Join" />
      )}
    </TextLink>
  );
}
