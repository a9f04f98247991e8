import { Suspense } from "react";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import { useEditor } from "../EditorContext";
import { recipientsOf } from "../state/EditorState";
import { removeRecipient, updateUser } from "../state/operations";
import RecipientChips from "./RecipientChips";

const SingleUserPicker = lazyPart(() => import("./SingleUserPicker"));

/** Whom the dispatch goes to: one of a few, or those who were chosen in the directory. */
export default function EditorRecipients() {
  const { session, state } = useEditor();
  const { trackerOptions, found } = state;
  const recipients = recipientsOf(state);
  if (trackerOptions?.userDirectory === "dropdown") {
    return (
      <Suspense>
        <SingleUserPicker
          query={trackerOptions.userQuery}
          userId={recipients[0] ?? found?.userId}
          updateUser={(userId) => session.change(updateUser, userId)}
        />
      </Suspense>
    );
  }
  return (
    <RecipientChips
      recipients={recipients}
      // A stored dispatch is always somebody's.
      canRemove={(userId) => userId !== found?.userId || recipients.length > 1}
      remove={(userId) => session.change(removeRecipient, userId)}
    />
  );
}
