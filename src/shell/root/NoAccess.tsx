import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { Link } from "react-router";
import Empty from "../../ui/components/Empty";
import { homePath } from "../routes/homePath";

export default function NoAccess() {
  return (
    <Empty
      icon="fas fa-lock"
      title={
        <FormattedMessage
          id="shell.admins-only"
          defaultMessage="This page is for the admins of your organization."
        />
      }
    >
      <Button variant="outlined" component={Link} to={homePath()}>
        <FormattedMessage id="shell.go-home" defaultMessage="Go to the start page" />
      </Button>
    </Empty>
  );
}
