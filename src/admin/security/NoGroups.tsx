/*
 * Takes the place of the permission grid while there is no group to give rights to, and offers a
 * button that leads to where one can be made.
 */
import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { Link, useLocation } from "react-router";
import Empty from "../../ui/loading/Empty";
import { addressBeside } from "../frame/addressBeside";

/** Leads to the page where groups are made. */
export default function NoGroups() {
  // The button's target is worked out from the current path, so the address isn't fixed here.
  const { pathname } = useLocation();
  return (
    <Empty
      icon="fal fa-users"
      title={
        <FormattedMessage
          id="security.no-groups"
          defaultMessage="Rights are given to groups, and there are none yet."
        />
      }
    >
      <Button component={Link} to={addressBeside(pathname, "groups")}>
        <FormattedMessage id="admin.menu.groups" defaultMessage="Groups" />
      </Button>
    </Empty>
  );
}
