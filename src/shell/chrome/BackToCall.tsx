import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { Link, useLocation } from "react-router";
import { runningCall } from "../../calls/runningCall";
import { useAppContext } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useStore } from "../../core/support/state/Store";
import FaIcon from "../../ui/icons/FaIcon";

/** A telephone call goes on while its dialler is closed, and somebody has to be able to hang up. */
export default function BackToCall() {
  const { status } = useStore(runningCall);
  const { orgId } = useAppContext();
  const { pathname } = useLocation();
  const dialler = `/${orgId}/phone`;
  if (status === "idle" || pathname.startsWith(dialler)) return null;
  return (
    <Button
      component={Link}
      to={dialler}
      variant="contained"
      color="success"
      startIcon={<FaIcon icon="fas fa-phone" />}
      sx={{
        position: "fixed",
        // Below the bars of the screens, whose buttons stay in reach.
        top: `calc(var(--safe-area-inset-top) + ${LayoutMetrics.header + 10}px)`,
        left: "50%",
        zIndex: "modal",
        transform: "translateX(-50%)",
        borderRadius: 22,
        whiteSpace: "nowrap",
      }}
    >
      <FormattedMessage id="phone.back-to-call" defaultMessage="Back to the call" />
    </Button>
  );
}
