import { Box } from "@mui/material";
import { useIntl } from "react-intl";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import type { LoginStepProps } from "./LoginStep";

/** Shows that the session is on its way; a start from the stored sign-in mostly passes before it appears. */
export default function SessionLoadingPage({ busy, interactive }: LoginStepProps) {
  const { formatMessage } = useIntl();
  return (
    <Box
      role="status"
      aria-label={formatMessage({ id: "loading", defaultMessage: "Loading" })}
      sx={{
        py: interactive ? 0 : 12,
        animation: "appear 200ms 300ms both",
        "@keyframes appear": { from: { opacity: 0 } },
      }}
    >
      <LoadingSpinner sending={busy} interactive={interactive} size={36} />
    </Box>
  );
}
