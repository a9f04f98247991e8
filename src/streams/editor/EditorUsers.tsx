import UserSearch from "../../people/search/UserSearch";
import { DispatchEditorFeature } from "./DispatchEditorOptions";
import { useEditor } from "./EditorContext";
import { recipientsOf } from "./state/EditorState";
import { addRecipient, removeRecipient, toggle } from "./state/operations";

/** The directory in which somebody chooses whom the dispatch goes to. */
export default function EditorUsers() {
  const { session, state } = useEditor();
  return (
    <UserSearch
      autoFocus
      ids={recipientsOf(state)}
      onAdd={(user) => session.change(addRecipient, user)}
      onRemove={({ id }) => session.change(removeRecipient, id)}
      onClose={() => session.change(toggle, DispatchEditorFeature.Users)}
    />
  );
}
