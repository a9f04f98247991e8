import { useEffect, useRef } from "react";
import { Platform } from "../../core/support/platform/Platform";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { contactOf } from "../../people/profile/contactOf";
import UserActionBar from "../../people/profile/UserActionBar";
import UserNameText from "../../people/users/UserNameText";
import UserProfileLoader from "../../people/users/UserProfileLoader";
import InboxBehaviorHost from "./behaviors/InboxBehaviorHost";
import { useInboxBehavior } from "./behaviors/useInboxBehavior";
import InboxEntrySheet from "./InboxEntrySheet";
import type { InboxOptions } from "./InboxOptions";
import InboxPopup from "./InboxPopup";
import { useInboxEntry } from "./useInbox";

type InboxEntryViewProps = {
  /** The entry as the list had it. */
  listed: InboxEntry;
  isPressed: boolean;
  opts: InboxOptions;
  onClose: () => void;
  onMove: (moving: Promise<unknown>) => void;
  /** Closes it, since a choice says so that leads to the step. */
  onFinish: (step: string, moving: Promise<unknown>) => void;
  onRemove: () => void;
};

/** An entry with what it is about and the choices of its step. */
export default function InboxEntryView(props: InboxEntryViewProps) {
  const { listed, isPressed, opts, onClose, onMove, onFinish, onRemove } = props;
  const { entry, isGone, isReading } = useInboxEntry(listed);
  const behavior = useInboxBehavior(onFinish);
  // What goes on after the phone threw the page away was chosen before.
  const hasChosen = useRef(behavior.running !== undefined);
  const { sourceId } = entry;

  // Whoever has just finished an entry is done with it. One that somebody else took away says so.
  const isBusy = behavior.running !== undefined;
  useEffect(() => {
    if (isGone && hasChosen.current && !isBusy) onClose();
  }, [isGone, isBusy, onClose]);

  const View = Platform.isLargeFormat ? InboxPopup : InboxEntrySheet;
  return (
    <>
      <View
        header={
          <UserProfileLoader id={sourceId}>
            {(user) => (
              <UserActionBar
                id={sourceId}
                {...(user && contactOf(user))}
                title={sourceId ? <UserNameText id={sourceId} /> : entry.title}
                close={onClose}
              />
            )}
          </UserProfileLoader>
        }
        entry={entry}
        isGone={isGone}
        isReading={isReading}
        isPressed={isPressed}
        opts={opts}
        onClose={onClose}
        onBehavior={behavior.start}
        onChoose={(moving) => {
          hasChosen.current = true;
          if (moving) onMove(moving);
        }}
        onRemove={onRemove}
      />
      {behavior.running && (
        <InboxBehaviorHost
          key={behavior.running.id}
          info={behavior.running.info}
          isGone={isGone}
          complete={behavior.complete}
        />
      )}
    </>
  );
}
