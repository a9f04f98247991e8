import { Box } from "@mui/material";
import { useAppContext } from "../../core/server/useSession";
import { useBodyCss } from "../../core/support/brand/BodyCss";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import UserProfilePanel from "../../people/profile/UserProfilePanel";

/** The signed-in person's own profile. */
export default function ProfileScreen() {
  const { userId } = useAppContext();
  useBodyCss("profile");

  return (
    <Box sx={{ width: "100%", maxWidth: 1024, mx: "auto" }}>
      <UserProfilePanel key={userId} id={userId} margin={LayoutMetrics.header + 170} />
    </Box>
  );
}
