import { FormattedMessage } from "react-intl";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import Empty from "../../ui/loading/Empty";
import DispatchParticipantList from "./DispatchParticipantList";
import { participantsOf } from "./participants";

/** Everybody who takes part, however many they are. */
export default function DispatchParticipationPanel({ dispatch }: { dispatch: Dispatch }) {
  if (participantsOf(dispatch).length > 0) return <DispatchParticipantList dispatch={dispatch} />;
  return (
    <Empty icon="user-friends" title={<FormattedMessage id="dispatch.empty" defaultMessage="No entries" />} />
  );
}
