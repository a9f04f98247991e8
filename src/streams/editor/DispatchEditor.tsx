import { useEffect, useLayoutEffect, useState } from "react";
import { Platform } from "../../core/support/platform/Platform";
import type { DispatchEditorProps } from "./DispatchEditorOptions";
import { EditorContext } from "./EditorContext";
import EditorOnPhone from "./EditorOnPhone";
import EditorOnWeb from "./EditorOnWeb";
import { EditorSession } from "./EditorSession";
import "./editor.css";

/** Writes every dispatch: posts, tasks and tracker entries, new and stored ones. */
export default function DispatchEditor(props: DispatchEditorProps) {
  return <Editor key={props.id ?? props.unsent} {...props} />;
}

function Editor(props: DispatchEditorProps) {
  const [session, setSession] = useState(() => new EditorSession(props));
  useLayoutEffect(() => {
    session.host = props;
    session.startOver = () => {
      session.handOver();
      setSession(new EditorSession(props));
    };
  });
  useEffect(() => session.enter(), [session]);

  if (props.open === false) return null;
  const Layout = Platform.isMobile ? EditorOnPhone : EditorOnWeb;
  return (
    <EditorContext key={session.id} value={session}>
      <Layout />
    </EditorContext>
  );
}
