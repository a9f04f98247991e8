import { Box } from "@mui/material";
import { useEffect } from "react";
import { useAppContext } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import UserProfilePanel from "../../people/profile/UserProfilePanel";

/** The signed-in person's own profile. */
export default function ProfileScreen() {
  const { userId } = useAppContext();

  useEffect(() => {
    document.body.classList.add("profile");
    return () => document.body.classList.remove("profile");
  }, []);

  return (
    <Box sx={{ width: "100%", maxWidth: 1024, mx: "auto" }}>
      <UserProfilePanel key={userId} id={userId} margin={LayoutMetrics.header + 170} />
    </Box>
  );
}
