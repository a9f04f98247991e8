import { createContext, useContext, useSyncExternalStore } from "react";
import type { EditorSession } from "./EditorSession";
import type { EditorState } from "./state/EditorState";

export const EditorContext = createContext<EditorSession | undefined>(undefined);

/** The dispatch that this editor writes, as it is now. */
export function useEditor(): { session: EditorSession; state: EditorState } {
  const session = useContext(EditorContext)!;
  return { session, state: useSyncExternalStore(session.listen, () => session.state) };
}
