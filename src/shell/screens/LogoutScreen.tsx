import { Button, Stack, Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { AuthService } from "../../core/server/AuthService";
import { useLeaveScreen } from "../../ui/layout/useLeaveScreen";
import LostWorkList from "../login/LostWorkList";
import { signOutAtProvider } from "../login/providerSignOut";
import UncreditedPurchases from "../login/UncreditedPurchases";
import Centered from "./Centered";

function signOut(): void {
  signOutAtProvider();
  void AuthService.Instance.signOut();
}

export default function LogoutScreen() {
  const cancel = useLeaveScreen("/");
  return (
    <Centered>
      <Typography component="h1" variant="h1" gutterBottom>
        <FormattedMessage id="header.logout" defaultMessage="Logout" />
      </Typography>
      <LostWorkList />
      <UncreditedPurchases />
      <Typography color="textSecondary" dir="auto" sx={{ mb: 4 }}>
        <FormattedMessage id="logout.sure" defaultMessage="Are you sure?" />
      </Typography>
      <Stack direction="row" spacing={1.5} sx={{ justifyContent: "center" }}>
        {/* Without a session the shell gives way to the sign-in page. */}
        <Button variant="contained" onClick={signOut}>
          <FormattedMessage id="button.yes" defaultMessage="Yes" />
        </Button>
        <Button variant="outlined" onClick={cancel}>
          <FormattedMessage id="logout.cancel" defaultMessage="No, cancel" />
        </Button>
      </Stack>
    </Centered>
  );
}
