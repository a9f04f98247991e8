import { useEffect, useState, useSyncExternalStore } from "react";
import { Platform } from "../../core/support/platform/Platform";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { DispatchEditor, UserProfileDialog } from "../../ui/embedded";
import { tellPlace } from "../../ui/layout/thrownPage";
import { DispatchDisplayAction } from "../cards/DispatchDisplayAction";
import type { DispatchEditorOptions } from "../editor/DispatchEditorOptions";
import DispatchDetailDialog from "./DispatchDetailDialog";

export type DispatchDialogsProps = {
  dispatchId?: string | null;
  /** Whom the dispatch is about, where that is known. */
  userId?: string | null;
  /** Opens the dialog that belongs to it; nothing is drawn without one. */
  action?: DispatchDisplayAction | null;
  /** What is known of the dispatch already; shown until it has been read. */
  dispatch?: Dispatch;
  dispatchOpts?: DispatchEditorOptions;
  /** The owner takes its action back here, or the dialog opens again. */
  onClose?: (reason?: DispatchDisplayAction, id?: string) => void;
  /** Hears of each change to another dialog. */
  onAction?: (action: DispatchDisplayAction, id?: string) => void;
};

type Shown = { action: DispatchDisplayAction; dispatchId?: string; userId?: string; dispatch?: Dispatch };

const lastWords: readonly (DispatchDisplayAction | undefined)[] = [undefined, "discard", "save", "delete"];

/** The dialogs in which one dispatch is read, written and changed, one at a time. */
export default function DispatchDialogs(props: DispatchDialogsProps) {
  const { action, dispatchOpts, onClose, onAction } = props;
  const [asked, setAsked] = useState<DispatchDisplayAction | null>();
  const [shown, setShown] = useState<Shown>();
  if (action !== asked) {
    const { dispatch } = props;
    const dispatchId = props.dispatchId ?? undefined;
    setAsked(action);
    setShown(action ? { action, dispatchId, userId: props.userId ?? undefined, dispatch } : undefined);
  }
  if (!shown) return null;

  const close = (next?: DispatchDisplayAction, id?: string) => {
    if (lastWords.includes(next)) {
      setShown(undefined);
      onClose?.(next, id);
      return;
    }
    // The linked dispatch takes the place of this one; everything else is about the dispatch on the screen.
    const isLinked = next === DispatchDisplayAction.LinkedOpen || next === DispatchDisplayAction.LinkedEdit;
    setShown(isLinked ? { action: next, dispatchId: id } : { ...shown, action: next! });
    onAction?.(next!, id);
  };
  return (
    <>
      {Platform.isPhone && shown.action !== action && <div className="dialog-cover" />}
      <ShownDialog key={`${shown.action} ${shown.dispatchId}`} {...shown} opts={dispatchOpts} close={close} />
    </>
  );
}

type ShownDialogProps = Shown & {
  opts?: DispatchEditorOptions;
  close: (next?: DispatchDisplayAction, id?: string) => void;
};

/** Lists show what the server doesn't have yet: its author changes it before it goes out. */
function ShownDialog({ dispatchId = "", ...dialog }: ShownDialogProps) {
  const state = useSyncExternalStore(
    LocalDispatches.listen,
    () => dispatchSender.items.find(({ id }) => id === dispatchId)?.state,
  );
  const [isUnsent, setUnsent] = useState(false);
  // Once it is open, it stays so while the outbox lets it go.
  if (state && state !== "sending" && !isUnsent) setUnsent(true);
  if (isUnsent) return <DispatchEditor open unsent={dispatchId} close={dialog.close} />;
  // In a moment it is there to be read.
  if (state) return null;
  const storedId = LocalDispatches.storedId(dispatchId);
  // What is known of it names it as the outbox did.
  if (storedId) return <StoredDialog {...dialog} dispatchId={storedId} dispatch={undefined} />;
  return <StoredDialog {...dialog} dispatchId={dispatchId} />;
}

function StoredDialog({ action, dispatchId, userId, dispatch, opts, close }: ShownDialogProps) {
  // Its card opens it again. A profile comes back by itself.
  const again = action === DispatchDisplayAction.Profile ? undefined : action;
  useEffect(() => tellPlace(`post ${dispatchId}`, () => again), [dispatchId, again]);
  switch (action) {
    case DispatchDisplayAction.Open:
    case DispatchDisplayAction.Comment:
    case DispatchDisplayAction.LinkedOpen:
      if (!dispatchId) return null;
      return (
        <DispatchDetailDialog
          id={dispatchId}
          known={dispatch}
          isCommenting={action === DispatchDisplayAction.Comment}
          close={close}
        />
      );
    case DispatchDisplayAction.New:
      return <DispatchEditor open opts={opts} close={close} />;
    case DispatchDisplayAction.Edit:
    case DispatchDisplayAction.LinkedEdit:
      return <DispatchEditor open id={dispatchId} known={dispatch} close={close} />;
    case DispatchDisplayAction.Clone:
      return <DispatchEditor open id={dispatchId} known={dispatch} opts={{ clone: true }} close={close} />;
    case DispatchDisplayAction.Profile:
      return (
        <UserProfileDialog
          open
          id={userId}
          dispatch={userId ? undefined : dispatchId}
          close={() => close()}
        />
      );
    default:
      return null;
  }
}
