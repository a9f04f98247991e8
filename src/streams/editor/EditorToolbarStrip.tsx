import { type TouchEvent, useRef, useState } from "react";
import { Keyboard } from "../../core/start/Keyboard";
import KeyboardWatcher from "../../ui/keyboard/KeyboardWatcher";
import ComposerToolbar from "../composer/ComposerToolbar";
import { useEditor } from "./EditorContext";

const swipeDistance = 30;

/** The tools under the text. A swipe on them closes the soft keyboard, or opens it. */
export default function EditorToolbarStrip() {
  const { session, state } = useEditor();
  const [isHidden, setHidden] = useState(false);
  const start = useRef(0);
  const { trackerLoading, trackerOptions } = state;
  const { toolbar } = trackerOptions ?? {};

  const watcher = (
    // A native list of choices takes the room that the keyboard leaves.
    <KeyboardWatcher
      update={(isOpen) => setHidden(isOpen && document.activeElement instanceof HTMLSelectElement)}
    />
  );
  if (trackerLoading || isHidden || toolbar === "none" || toolbar === "hide") return watcher;
  return (
    <div
      className="editor-toolbar"
      onTouchStart={({ touches }: TouchEvent) => {
        start.current = touches[0]!.pageY;
      }}
      onTouchEnd={({ changedTouches }: TouchEvent) => {
        const way = changedTouches[0]!.pageY - start.current;
        if (way > swipeDistance) Keyboard.closeKeyboard();
        if (way < -swipeDistance) Keyboard.openKeyboard();
      }}
    >
      {watcher}
      <ComposerToolbar drop={session.uploads.target} editorId={session.id} mediaOnly={toolbar === "media"} />
    </div>
  );
}
