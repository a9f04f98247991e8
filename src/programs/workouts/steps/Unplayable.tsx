/*
 * Stands in for an exercise that can't be shown: it names the reason and offers a button that
 * calls moveOn.
 */
import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";

const reasons = {
  exercise: { id: "workout.missing", defaultMessage: "No workout or profile" },
  images: { id: "workout.no-images", defaultMessage: "Bad image information" },
};

/**
 * The keys of reasons are the only values allowed for lacks; without one, the text for a missing
 * exercise appears.
 */
type UnplayableProps = { lacks?: keyof typeof reasons; moveOn: () => void };

/** An exercise whose page is broken holds nobody up. */
export default function Unplayable({ lacks = "exercise", moveOn }: UnplayableProps) {
  return (
    <div className="content-step">
      <p>
        <FormattedMessage {...reasons[lacks]} />
      </p>
      <Button variant="outlined" onClick={moveOn}>
        <FormattedMessage id="button.next" defaultMessage="Next" />
      </Button>
    </div>
  );
}
