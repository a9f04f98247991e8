import { Box, Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";

/** Stands where a screen will be that this version of the client does not have yet. */
export default function LaterPart({ name }: { name: string }) {
  return (
    <Box
      role="status"
      sx={{ display: "grid", placeItems: "center", minHeight: 160, p: 3, textAlign: "center" }}
    >
      <Typography color="textSecondary">
        <FormattedMessage
          id="later.notice"
          defaultMessage="{name} is not available here yet."
          values={{ name }}
        />
      </Typography>
    </Box>
  );
}
