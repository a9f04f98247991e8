import { Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";

export default function NoneFound() {
  return (
    <Typography color="textSecondary" sx={{ px: 2, py: 1 }}>
      <FormattedMessage id="search.none-found" defaultMessage="None found" />
    </Typography>
  );
}
