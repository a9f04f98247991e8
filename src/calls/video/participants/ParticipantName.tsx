import { isUuid } from "../../../core/support/records/ids";
import UserNameText from "../../../people/users/UserNameText";

/** The video service knows members by their ids. */
export default function ParticipantName({ identity }: { identity: string }) {
  return isUuid(identity) ? <UserNameText id={identity} /> : <span dir="auto">{identity}</span>;
}
