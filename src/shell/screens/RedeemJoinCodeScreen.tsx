import { Box } from "@mui/material";
import { useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import JoinCodeForm from "./JoinCodeForm";

export default function RedeemJoinCodeScreen() {
  const navigate = useNavigate();

  // The org is opened without a new start of the client, which would lose what is still being sent.
  const openOrg = (orgId: string) => {
    const session = SessionService.Instance;
    session.setOrg(orgId);
    // Some platforms name a new group a moment later: this reads the org once more in half a minute.
    if (orgId === AppContext.orgId) void session.loadOrg({ id: orgId });
    if (session.getOrgList().some(({ id }) => id === orgId)) navigate(`/${orgId}/start`);
    else window.location.reload();
  };

  return (
    <div className="screen-column">
      <ScreenTitle id="join.title" label="Redeem join code" />
      <Box sx={{ display: "grid", gap: 2, maxWidth: 560, mt: 2 }}>
        <JoinCodeForm onComplete={openOrg} />
      </Box>
    </div>
  );
}
