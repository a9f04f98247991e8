import { Tooltip } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { say } from "../../locales/say";
import FaIcon from "../../ui/icons/FaIcon";

const hint = (
  <>
    <b>
      <FormattedMessage id="droplets.adding" defaultMessage="Information for Droplets Adding" />
    </b>
    <ul>
      <li>
        <em>
          <FormattedMessage id="droplets.adding.next" defaultMessage="For adding more stuff press" />
        </em>{" "}
        <b>Enter</b>
      </li>
      <li>
        <em>
          <FormattedMessage id="droplets.adding.last" defaultMessage="For stop more stuff adding press" />
        </em>{" "}
        <b>Shift</b>
      </li>
    </ul>
  </>
);

/** Tells the keys with which many rows are added one after the other. */
export default function AddingHint() {
  return (
    <Tooltip
      arrow
      title={hint}
      slotProps={{ tooltip: { className: "adding-hint" }, arrow: { className: "adding-hint-arrow" } }}
    >
      <span role="img" aria-label={say("droplets.adding", "Information for Droplets Adding")}>
        <FaIcon icon="fal fa-info-circle" />
      </span>
    </Tooltip>
  );
}
