import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { Link } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { useSession } from "../../core/server/useSession";
import Empty from "../../ui/loading/Empty";

/** In place of an org's pages: its data can't be read, or the person belongs to none. */
export default function NoOrg() {
  const session = useSession();
  const [isTrying, setTrying] = useState(false);
  const isMember = session.getOrgList().length > 0;

  const tryAgain = async () => {
    setTrying(true);
    await session.loadOrg({ id: AppContext.orgId });
    setTrying(false);
  };

  return (
    <div role="alert">
      <Empty
        icon="fas fa-building"
        title={
          isMember ? (
            <FormattedMessage
              id="org.not-loaded"
              defaultMessage="Your organization can't be reached right now."
            />
          ) : (
            <FormattedMessage id="org.none" defaultMessage="You don't belong to an organization yet." />
          )
        }
      >
        {isMember ? (
          <Button variant="contained" loading={isTrying} onClick={tryAgain}>
            <FormattedMessage id="button.try-again" defaultMessage="Try again" />
          </Button>
        ) : (
          <Button variant="contained" component={Link} to="/join">
            <FormattedMessage id="join.title" defaultMessage="Redeem join code" />
          </Button>
        )}
        <Button component={Link} to="/logout">
          <FormattedMessage id="system-menu.logout" defaultMessage="Logout" />
        </Button>
      </Empty>
    </div>
  );
}
