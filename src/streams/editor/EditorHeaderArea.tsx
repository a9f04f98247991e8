import { Suspense } from "react";
import { AppContext } from "../../core/server/AppContext";
import ReadersNote from "../../dispatch/form/ReadersNote";
import DraftNotice from "../../ui/notices/DraftNotice";
import { useEditor } from "./EditorContext";
import EditorDateLine from "./header/EditorDateLine";
import EditorRecipients from "./header/EditorRecipients";
import EditorSwimlaneChip from "./header/EditorSwimlaneChip";
import EditorTrackerLine from "./header/EditorTrackerLine";
import ResponseChip from "./header/ResponseChip";
import TheirVersion from "./header/TheirVersion";
import { isDateInHeader } from "./state/EditorState";
import { changeTime, dateChange, options, responseChange, toggle } from "./state/operations";

/** What is settled about a dispatch besides its text: where it goes, when, and what it asks for. */
export default function EditorHeaderArea() {
  const { session, state } = useEditor();
  const { dispatch, features, recipients, trackerLoading, trackerOptions, theirs } = state;
  const { change } = session;
  const openMenu = () => change(options, true);
  if (trackerLoading) return null;
  return (
    <div className="editor-header-area">
      <DraftNotice writtenAt={session.continues} onDiscard={session.discardDraft} />
      {theirs && <TheirVersion dispatch={theirs} onTake={session.takeTheirs} />}
      <EditorSwimlaneChip id={dispatch.swimlaneId} onClick={openMenu} />
      <Suspense>
        <EditorRecipients />
      </Suspense>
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
      <EditorTrackerLine
        id={dispatch.trackerId}
        options={trackerOptions}
        hasSecurity={!dispatch.swimlaneId}
        security={dispatch.security}
        onClick={openMenu}
      />
      {dispatch.trackerId && (
        <ReadersNote
          level={dispatch.security || trackerOptions?.security?.setting}
          swimlaneId={dispatch.swimlaneId}
          isAboutOthers={[...recipients, dispatch.userId].some((id) => id && id !== AppContext.userId)}
        />
      )}
    </div>
  );
}
