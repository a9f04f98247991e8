import { Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";

export default function UnableToLoadNotice() {
  return (
    <Typography role="alert" align="center" sx={{ color: "error.main", p: 2 }}>
      <FormattedMessage
        id="error.unable-to-load"
        defaultMessage="There was a problem loading the content. Please try again."
      />
    </Typography>
  );
}
