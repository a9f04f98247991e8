import { Suspense, useRef } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { DispatchLoadState } from "../../dispatch/service/DispatchLoadState";
import { useBackKey } from "../../ui/dialogs/backKey";
import { useWritingAfter } from "../../ui/focus/writeOn";
import { lazyPart } from "../../ui/kinds/lazyPart";
import Empty from "../../ui/loading/Empty";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import DispatchBlockEditor from "./blocks/DispatchBlockEditor";
import { useEditor } from "./EditorContext";
import { useSettledOptions } from "./menu/useSettledOptions";
import { type EditorState, isMenuInUse, recipientsOf } from "./state/EditorState";
import { backToWriting } from "./state/operations";

const EditorOptionsMenu = lazyPart(() => import("./menu/EditorOptionsMenu"));
const EditorDataView = lazyPart(() => import("./EditorDataView"));
const EditorUsers = lazyPart(() => import("./EditorUsers"));
const ParticipantsEditor = lazyPart(() => import("./ParticipantsEditor"));
const TrackerForm = lazyPart(() => import("../../dispatch/form/TrackerForm"));

/** What stands in the place of the writing for a while. That stays as it is meanwhile, with its caret and its uploads. */
function paneOf({ showData, trackerLoading, features }: EditorState) {
  if (showData) return EditorDataView;
  if (trackerLoading) return undefined;
  if (features.users === "on") return EditorUsers;
  return features.participants === "on" ? ParticipantsEditor : undefined;
}

/** Where the dispatch is written: the values of its tracker, then its text. */
export default function EditorBody() {
  const { session, state } = useEditor();
  const { dispatch, trackerLoading, isContinued, isReading, step } = state;
  const recipients = recipientsOf(state);
  const options = useSettledOptions(state);
  const Pane = paneOf(state);
  const place = useRef<HTMLDivElement>(null);
  useBackKey(Pane !== undefined, place, () => session.change(backToWriting));
  useWritingAfter(isMenuInUse(state));
  return (
    <div ref={place} className="editor-body">
      <DispatchLoading step={isReading ? DispatchLoadState.Fetching : step} retry={session.load} />
      <Suspense fallback={<LoadingSpinner sending circle />}>{Pane && <Pane />}</Suspense>
      <div className="editor-writing" hidden={Pane !== undefined}>
        {dispatch.trackerId && (
          <Suspense>
            <TrackerForm
              dispatch={dispatch}
              trackerId={dispatch.trackerId}
              seed={dispatch.values}
              isContinued={isContinued}
              replaced={state.replaced}
              userId={recipients.length === 0 ? AppContext.userId : undefined}
              about={recipients.length === 1 ? recipients[0] : undefined}
              onChange={session.dataChange}
              onChangeTracker={session.trackerChange}
              onTrigger={session.uploads.onTrigger}
              fileCount={dispatch.attachments?.length}
              attachments={dispatch.attachments ?? undefined}
              autoFocus={!dispatch.id}
            />
          </Suspense>
        )}
        {!trackerLoading && <DispatchBlockEditor />}
      </div>
      <Suspense>{state.isMenuOpen && !trackerLoading && <EditorOptionsMenu options={options} />}</Suspense>
    </div>
  );
}

/** How far a stored dispatch is on its way into the editor. */
function DispatchLoading({ step, retry }: { step?: DispatchLoadState; retry: () => void }) {
  switch (step) {
    case DispatchLoadState.Fetching:
      return <LoadingSpinner sending circle />;
    case DispatchLoadState.Failed:
      return <LoadFailed onRetry={retry} />;
    case DispatchLoadState.Deleted:
      return (
        <Empty
          icon="trash"
          title={
            <FormattedMessage
              id="dispatch.wasDeleted"
              defaultMessage="Looks like this dispatch has been deleted."
            />
          }
        />
      );
    default:
      return null;
  }
}
