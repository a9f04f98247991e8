import { Box } from "@mui/material";
import { LocalStore } from "../../core/support/LocalStore";
import { StorageKeys } from "../../core/support/StorageKeys";
import ScreenTitle from "../../ui/components/ScreenTitle";
import JoinCodeForm from "./JoinCodeForm";

/** The next start opens the org that was joined. */
function openOrg(orgId: string) {
  LocalStore.Instance.setGlobalItem(StorageKeys.orgId, orgId);
  window.location.reload();
}

export default function RedeemJoinCodeScreen() {
  return (
    <Box sx={{ width: "100%", maxWidth: 560, mx: "auto", px: 2, py: 3 }}>
      <ScreenTitle id="join.title" label="Redeem join code" />
      <JoinCodeForm onComplete={openOrg} />
    </Box>
  );
}
