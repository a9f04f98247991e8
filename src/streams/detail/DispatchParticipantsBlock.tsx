import { FormattedMessage } from "react-intl";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchParticipantList from "./DispatchParticipantList";
import { participantsOf } from "./participants";

const mostShown = 5;

/** Who takes part, as long as it is a handful. */
export default function DispatchParticipantsBlock({ dispatch }: { dispatch: Dispatch }) {
  const { length } = participantsOf(dispatch);
  if (length === 0 || length > mostShown) return null;
  return (
    <section className="fade-in">
      <h3>
        <FormattedMessage id="title.participants" defaultMessage="Participants" />
      </h3>
      <DispatchParticipantList dispatch={dispatch} />
    </section>
  );
}
