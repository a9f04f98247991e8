import { FormattedList, FormattedMessage } from "react-intl";
import { DispatchSecurity } from "../../../dispatch/record/DispatchSecurity";
import UserNameText from "../../../people/users/UserNameText";
import { participantsOf } from "../../detail/participants";
import { addressOf, type EditorState } from "../state/EditorState";

/** Whoever takes part in a private dispatch reads it, too. */
export default function ParticipantsNote({ state }: { state: EditorState }) {
  const address = addressOf(state);
  const stored = participantsOf(state.dispatch).map(({ userId }) => userId);
  const ids = new Set([...stored, ...state.initialParticipants.map(({ id }) => id)]);
  if (address.state !== "ready" || address.level !== DispatchSecurity.Private || ids.size === 0) return null;
  return (
    <p className="text-muted">
      <FormattedMessage
        id="readers.participants"
        defaultMessage="Participants can read it, too: {names}"
        values={{ names: <FormattedList value={[...ids].map((id) => <UserNameText key={id} id={id} />)} /> }}
      />
    </p>
  );
}
