import AddressNote from "../../dispatch/address/AddressNote";
import DraftNotice from "../../ui/notices/DraftNotice";
import { useEditor } from "./EditorContext";
import EditorDateLine from "./header/EditorDateLine";
import EditorRecipients from "./header/EditorRecipients";
import EditorSwimlaneChip from "./header/EditorSwimlaneChip";
import EditorTrackerLine from "./header/EditorTrackerLine";
import ParticipantsNote from "./header/ParticipantsNote";
import ResponseChip from "./header/ResponseChip";
import TheirVersion from "./header/TheirVersion";
import { addressOf, isDateInHeader } from "./state/EditorState";
import { changeTime, dateChange, options, responseChange, toggle, withoutRefused } from "./state/operations";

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
      {/* Above the directory, each name that is ticked there would move it under the finger. */}
      {features.users !== "on" && (
        <>
          <EditorSwimlaneChip id={known?.lane} onClick={openMenu} />
          <EditorRecipients />
        </>
      )}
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
      <AddressNote
        address={address}
        without={addressOf(withoutRefused(state))}
        onGoWithout={session.goWithout}
      />
      <ParticipantsNote state={state} />
    </div>
  );
}
