import { Box } from "@mui/material";
import { useNavigate } from "react-router";
import { SessionService } from "../../core/server/SessionService";
import ScreenTitle from "../../ui/components/ScreenTitle";
import JoinCodeForm from "./JoinCodeForm";

export default function RedeemJoinCodeScreen() {
  const navigate = useNavigate();

  // The org is opened without a new start of the client, which would lose what is still being sent.
  const openOrg = async (orgId: string) => {
    const session = SessionService.Instance;
    session.setOrg(orgId);
    try {
      await session.reloadOrgs();
      navigate(`/${orgId}/start`);
    } catch {
      window.location.reload();
    }
  };

  return (
    <Box sx={{ display: "grid", gap: 2, width: "100%", maxWidth: 560, mx: "auto", px: 2, py: 3 }}>
      <ScreenTitle id="join.title" label="Redeem join code" />
      <JoinCodeForm onComplete={openOrg} />
    </Box>
  );
}
