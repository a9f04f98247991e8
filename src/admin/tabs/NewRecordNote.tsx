import { Alert } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { AdminEntity } from "../frame/AdminEntity";
import type { SecurityOption } from "../security/PermissionBlock";

type Props = { view: AdminEntity; security?: SecurityOption };

/** Tells whoever made a record what it still needs: admins see it without any group, and members don't. */
export default function NewRecordNote({ view, security }: Props) {
  if (!security || (security.check && !security.check(view))) return null;
  // Most scripts run by themselves.
  if (security.blocks[0]?.permission === "script") return null;
  const tab = <FormattedMessage id="admin.tab.security" defaultMessage="Security" />;
  return (
    <Alert severity="info" sx={{ mb: 2 }}>
      {security.blocks[0]?.permission === "invite" ? (
        <FormattedMessage
          id="admin.security.new-invite"
          defaultMessage="Whoever uses this code comes into the groups that you choose under “{tab}”."
          values={{ tab }}
        />
      ) : (
        <FormattedMessage
          id="admin.security.unseen"
          defaultMessage="Members see this once you have chosen their groups under “{tab}”."
          values={{ tab }}
        />
      )}
    </Alert>
  );
}
