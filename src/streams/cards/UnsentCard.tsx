/*
 * Draws a dispatch that is still waiting to be sent, with the picture, title, attachments, heading
 * and body that other cards have too. None of these parts is given a click handler here, so what
 * the author can do is left to the note at the end. It is the default that the card wrapper uses
 * for waiting dispatches.
 */
import type { Dispatch } from "../../dispatch/record/Dispatch";
import UserNameText from "../../people/users/UserNameText";
import AttachmentLayout from "./AttachmentLayout";
import { cardStyle } from "./cardStyle";
import DispatchBodyView from "./DispatchBodyView";
import DispatchHeaderLine from "./DispatchHeaderLine";
import DispatchProfileImage from "./DispatchProfileImage";
import UnsentNote from "./UnsentNote";
import "./cards.css";

/** What was written here and has no place on the server yet: there is nothing to like or to comment on. */
export default function UnsentCard({ dispatch }: { dispatch: Dispatch }) {
  // The profile image chooses by userId as well, so a face goes with a user's name and a
  // swimlane's icon with the display name.
  const { userId, displayName, trackerName } = dispatch;
  return (
    <article className="dispatchCard" style={cardStyle(dispatch)}>
      <header className="dispatch-header">
        <DispatchProfileImage dispatch={dispatch} />
        <div className="dispatch-title split">
          <h2 className="dispatch-name">
            {userId ? <UserNameText id={userId} /> : <bdi>{displayName}</bdi>}
          </h2>
          {trackerName && (
            <small className="text-muted" dir="auto">
              {trackerName}
            </small>
          )}
        </div>
      </header>
      <AttachmentLayout dispatch={dispatch} />
      <DispatchHeaderLine dispatch={dispatch} />
      <DispatchBodyView dispatch={dispatch} isNamed />
      <UnsentNote dispatch={dispatch} />
    </article>
  );
}
