import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";

/** An exercise whose page is broken holds nobody up. */
export default function Unplayable({ reason, moveOn }: { reason: string; moveOn: () => void }) {
  return (
    <div className="content-step">
      <p>{reason}</p>
      <Button variant="outlined" onClick={moveOn}>
        <FormattedMessage id="button.next" defaultMessage="Next" />
      </Button>
    </div>
  );
}
