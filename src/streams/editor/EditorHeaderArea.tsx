import { LinearProgress } from "@mui/material";
import { useEditor } from "./EditorContext";
import EditorDateLine from "./header/EditorDateLine";
import ResponseChip from "./header/ResponseChip";
import { isDateInHeader } from "./state/EditorState";
import { changeTime, dateChange, responseChange, toggle } from "./state/operations";

/** What is settled about a dispatch besides its text: where it goes, when, and what it asks for. */
export default function EditorHeaderArea() {
  const { session, state } = useEditor();
  const { dispatch, features, trackerLoading, busy } = state;
  const { change } = session;
  if (trackerLoading) return null;
  return (
    <div className="editor-header-area">
      <div className="editor-progress">{busy && <LinearProgress />}</div>
      <ResponseChip taskState={dispatch.taskState} onChange={(kind) => change(responseChange, kind)} />
      {!isDateInHeader(state) && (
        <EditorDateLine
          dispatch={dispatch}
          isTimed={features.time === "on"}
          dateChange={(date) => change(dateChange, date)}
          toggleTime={() => change(toggle, "time")}
          changeTime={(time, which) => change(changeTime, time, which)}
        />
      )}
    </div>
  );
}
