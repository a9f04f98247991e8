import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import FaIcon from "../icons/FaIcon";

export default function BackButton({ onClick }: { onClick: () => void }) {
  return (
    <Button startIcon={<FaIcon icon="far fa-arrow-left" />} sx={{ alignSelf: "start" }} onClick={onClick}>
      <FormattedMessage id="button.back" defaultMessage="Back" />
    </Button>
  );
}
