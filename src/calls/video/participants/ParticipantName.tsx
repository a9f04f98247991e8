import { Util } from "../../../core/support/Util";
import UserNameText from "../../../people/users/UserNameText";

/** The video service knows members by their ids. */
export default function ParticipantName({ identity }: { identity: string }) {
  return Util.isUuid(identity) ? <UserNameText id={identity} /> : <span dir="auto">{identity}</span>;
}
