import { Alert } from "@mui/material";
import { Suspense } from "react";
import ReadersNote from "../../dispatch/address/ReadersNote";
import DraftNotice from "../../ui/notices/DraftNotice";
import { useEditor } from "./EditorContext";
import EditorDateLine from "./header/EditorDateLine";
import EditorRecipients from "./header/EditorRecipients";
import EditorSwimlaneChip from "./header/EditorSwimlaneChip";
import EditorTrackerLine from "./header/EditorTrackerLine";
import ResponseChip from "./header/ResponseChip";
import TheirVersion from "./header/TheirVersion";
import { addressOf, isDateInHeader } from "./state/EditorState";
import { changeTime, dateChange, options, responseChange, toggle } from "./state/operations";

/** Its author has to choose something else: it never goes elsewhere by itself. */
function Refused({ reason, name }: { reason: "tracker" | "lane"; name?: string }) {
  return (
    <Alert severity="warning">
      {reason === "lane" ? `You can't post to ${name}.` : "This kind of entry no longer exists."}
    </Alert>
  );
}

/** What is settled about a dispatch besides its text: where it goes, when, and what it asks for. */
export default function EditorHeaderArea() {
  const { session, state } = useEditor();
  const { dispatch, features, trackerLoading, trackerOptions, theirs } = state;
  const { change } = session;
  const address = addressOf(state);
  const known = address.state === "ready" ? address : undefined;
  const openMenu = () => change(options, true);
  if (trackerLoading) return null;
  return (
    <div className="editor-header-area">
      <DraftNotice writtenAt={session.continues} onDiscard={session.discardDraft} />
      {theirs && <TheirVersion dispatch={theirs} onTake={session.takeTheirs} />}
      <EditorSwimlaneChip id={known?.lane} onClick={openMenu} />
      <Suspense>
        <EditorRecipients />
      </Suspense>
      <ResponseChip taskState={known?.response} onChange={(kind) => change(responseChange, kind)} />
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
        hasSecurity={Boolean(known && !known.lane)}
        security={known?.level}
        onClick={openMenu}
      />
      {known && (dispatch.trackerId || known.level) && <ReadersNote {...known} />}
      {address.state === "refused" && <Refused {...address} />}
    </div>
  );
}
