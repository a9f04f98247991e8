/*
 * Fixes the tab menu to the lower edge of the screen, in the org's header theme but on the paper
 * colour. The caller decides through primary whether it appears.
 */
import { AppBar, ThemeProvider } from "@mui/material";
import { useOrgSession } from "../../core/server/useSession";
import TabMenu from "./TabMenu";

/** On iOS the tabs lie within reach of the thumb. */
export default function BottomBar({ primary }: { primary: boolean }) {
  const { header } = useOrgSession();
  if (!primary) return null;
  // A fixed AppBar sticks to the top by itself, so top has to be reset for bottom to work. As a
  // div it doesn't add a second header landmark.
  return (
    <ThemeProvider theme={header}>
      <AppBar
        component="div"
        position="fixed"
        className="BottomBar"
        sx={{
          top: "auto",
          bottom: 0,
          pb: "var(--safe-area-inset-bottom)",
          bgcolor: "background.paper",
          borderTop: 1,
          borderColor: "divider",
        }}
      >
        <TabMenu isBottom />
      </AppBar>
    </ThemeProvider>
  );
}
