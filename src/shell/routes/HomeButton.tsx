import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { Link, useLocation } from "react-router";
import { homePath } from "./homePath";

/** The way out of a screen that has nothing to offer; none where that is the start page itself. */
export default function HomeButton() {
  const { pathname } = useLocation();
  const home = homePath();
  if (home === pathname) return null;
  return (
    <Button variant="outlined" component={Link} to={home}>
      <FormattedMessage id="shell.go-home" defaultMessage="Go to the start page" />
    </Button>
  );
}
