import { IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";

/** Leads back to a list from what was chosen in it. Shows only where there is no room for both. */
export default function BackToList({ onClick }: { onClick: () => void }) {
  const { formatMessage } = useIntl();
  return (
    <IconButton
      className="back-to-list"
      aria-label={formatMessage({ id: "button.back", defaultMessage: "Back" })}
      onClick={onClick}
    >
      <FaIcon icon="far fa-chevron-left" />
    </IconButton>
  );
}
