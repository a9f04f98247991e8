import { Suspense } from "react";
import { AppContext } from "../../core/server/AppContext";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { DispatchLoadState } from "../../dispatch/service/DispatchLoadState";
import LoadFailed from "../../ui/components/LoadFailed";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import { lazyPart } from "../../ui/kinds/lazyPart";
import DispatchBlockEditor from "./blocks/DispatchBlockEditor";
import { DispatchEditorFeature } from "./DispatchEditorOptions";
import { useEditor } from "./EditorContext";
import {
  addRecipient,
  blocksChange,
  dataChange,
  removeAttachment,
  removeRecipient,
  toggle,
} from "./state/operations";

const EditorOptionsMenu = lazyPart(() => import("./menu/EditorOptionsMenu"));
const UserSearch = lazyPart(() => import("../../people/search/UserSearch"));
const TrackerForm = lazyPart(() => import("../../dispatch/form/TrackerForm"));
const UploadManager = lazyPart(() => import("../../ui/files/UploadManager"));

/** Where the dispatch is written: the values of its tracker, then its text. */
export default function EditorBody() {
  const { session, state } = useEditor();
  const { dispatch, recipients, trackerLoading, trackerOptions, features, busy, step } = state;
  const { change } = session;
  const isChoosingUsers = !trackerLoading && features.users === "on";
  return (
    <div className="editor-body">
      {trackerLoading && step !== DispatchLoadState.Failed && <LoadingSpinner sending circle />}
      {step === DispatchLoadState.Failed && <LoadFailed onRetry={session.load} />}
      {isChoosingUsers && (
        <Suspense>
          <UserSearch
            ids={recipients}
            onAdd={(user) => change(addRecipient, user)}
            onRemove={({ id }) => change(removeRecipient, id)}
            onClose={() => change(toggle, DispatchEditorFeature.Users)}
          />
        </Suspense>
      )}
      <div className="editor-writing" inert={busy} hidden={isChoosingUsers}>
        {dispatch.trackerId && (
          <Suspense>
            <TrackerForm
              dispatch={dispatch}
              trackerId={dispatch.trackerId}
              seed={dispatch.values}
              userId={recipients.length === 0 ? AppContext.userId : undefined}
              onChange={(values) => change(dataChange, values)}
              onChangeTracker={session.trackerChange}
              onTrigger={session.onTrigger}
              fileCount={dispatch.attachments?.length}
              attachments={dispatch.attachments ?? undefined}
            />
          </Suspense>
        )}
        {!trackerLoading && (
          <DispatchBlockEditor
            blocks={session.blocks}
            onChange={(blocks) => change(blocksChange, blocks)}
            removeAttachment={(id) => change(removeAttachment, id)}
            options={trackerOptions}
            editorId={session.id}
            onEnter={session.writeAt}
          />
        )}
      </div>
      <Suspense>{state.isMenuOpen && !trackerLoading && <EditorOptionsMenu />}</Suspense>
      <Suspense>
        <UploadManager
          notifyDropTarget={session.saveTarget}
          notifyStarted={session.notifyStart}
          notifyUpload={session.notify}
          notifyFail={session.notifyFail}
          notifyUnderWay={session.notifyUnderWay}
          marginTop={LayoutMetrics.calcHeaderOffset(LayoutMetrics.standardHeader)}
        />
      </Suspense>
    </div>
  );
}
