import { type ReactNode, useRef } from "react";
import { useNavigate } from "react-router";
import { DispatchSaveResult } from "../../../dispatch/service/DispatchSaveResult";
import { dispatchSender } from "../../../dispatch/service/dispatchSender";
import type { DispatchEditorOptions } from "../../../streams/editor/DispatchEditorOptions";
import { DispatchEditor, ManagedLayoutDialog } from "../../../ui/embedded";
import { useLastingDialog } from "../../../ui/layout/thrownPage";
import { notices } from "../../../ui/notices/notices";
import { BehaviorRunner } from "../../behaviors/BehaviorRunner";
import { type CellProps, LayoutCallbackName } from "../CellProps";
import type { LayoutAction } from "./LayoutAction";

/** Milliseconds within which a second tap means the first. */
const doubleTap = 500;

/** Runs the actions of a page. `dialog` has to be drawn: some actions open one. */
export function useLayoutActions({ scope, callback }: Pick<CellProps, "scope" | "callback">): {
  run: (action: LayoutAction) => void;
  dialog: ReactNode;
} {
  const [opened, setOpened] = useLastingDialog<LayoutAction>("action");
  const latest = useRef<{ action?: LayoutAction; at: number }>({ at: 0 });
  /** Its entry is on the way, and the page closes when it is stored: whoever presses again means the same one. */
  const closing = useRef<{ action: LayoutAction; itemId?: string }>(undefined);
  const navigate = useNavigate();
  const close = () => callback?.(LayoutCallbackName.Actions, "close");

  const isDoubled = (action: LayoutAction) => {
    const { action: before, at } = latest.current;
    latest.current = { action, at: Date.now() };
    return action === before && Date.now() - at < doubleTap;
  };

  const isClosing = (action: LayoutAction) =>
    closing.current?.action === action &&
    dispatchSender.items.some(({ id, isWithdrawn }) => id === closing.current?.itemId && !isWithdrawn);

  const run = (action: LayoutAction) => {
    const { target = "", onComplete } = action;
    if (target === "post" || target === "form") {
      setOpened(action);
      return;
    }
    if (target === "behavior") {
      const isEntry = action.behavior === "dispatch";
      if (isEntry && (isDoubled(action) || isClosing(action))) return;
      BehaviorRunner.runBehavior(action, scope as object, (outcome) => {
        // The saver also tells of attempts that failed: the page stays open for those.
        const hasFailed = isEntry && outcome === DispatchSaveResult.Error;
        if (onComplete !== "close" || hasFailed) return;
        close();
      });
      if (isEntry && callback && onComplete === "close") {
        closing.current = { action, itemId: dispatchSender.items.at(-1)?.id };
      }
      // The outbox has it, and the page may have no place that shows it.
      if (isEntry) notices.show({ id: "marker.logged", defaultMessage: "Logged" });
    } else if (target === "close") close();
    else
      BehaviorRunner.runAction(
        { ...action, target } as Parameters<typeof BehaviorRunner.runAction>[0],
        navigate,
      );
  };
  const Dialog = opened?.target === "post" ? DispatchEditor : ManagedLayoutDialog;
  return {
    run,
    dialog: opened && (
      <Dialog open opts={opened.options as DispatchEditorOptions} close={() => setOpened(undefined)} />
    ),
  };
}
