import { type ReactNode, useRef, useState } from "react";
import { useNavigate } from "react-router";
import { DispatchSaveResult } from "../../../dispatch/service/DispatchSaveResult";
import type { DispatchEditorOptions } from "../../../streams/editor/DispatchEditorOptions";
import { DispatchEditor, ManagedLayoutDialog } from "../../../ui/embedded";
import { BehaviorRunner } from "../../behaviors/BehaviorRunner";
import { type CellProps, LayoutCallbackName } from "../CellProps";
import { writtenFor } from "../writtenFor";
import type { LayoutAction } from "./LayoutAction";

/** Milliseconds within which a second tap means the first. */
const doubleTap = 500;

/** Runs the actions of a page. `dialog` has to be drawn: some actions open one. */
export function useLayoutActions({
  scope,
  context,
  callback,
}: Pick<CellProps, "scope" | "context" | "callback">): {
  run: (action: LayoutAction) => void;
  dialog: ReactNode;
} {
  const [opened, setOpened] = useState<LayoutAction>();
  const saving = useRef(new Set<LayoutAction>());
  const navigate = useNavigate();
  const close = () => callback?.(LayoutCallbackName.Actions, "close");

  const run = (action: LayoutAction) => {
    const { target = "", onComplete } = action;
    if (target === "post" || target === "form") {
      setOpened(action);
      return;
    }
    if (target === "behavior") {
      if (saving.current.has(action)) return;
      if (action.behavior === "dispatch") saving.current.add(action);
      // The saver also tells of attempts that failed: the page stays open for those.
      BehaviorRunner.runBehavior(action, (scope ?? {}) as object, (outcome) => {
        setTimeout(() => saving.current.delete(action), doubleTap);
        const hasFailed = action.behavior === "dispatch" && outcome === DispatchSaveResult.Error;
        if (onComplete === "close" && !hasFailed) close();
      });
    } else if (target === "close") close();
    else
      BehaviorRunner.runAction(
        { ...action, target } as Parameters<typeof BehaviorRunner.runAction>[0],
        navigate,
      );
  };
  const isPost = opened?.target === "post";
  const Dialog = isPost ? DispatchEditor : ManagedLayoutDialog;
  const options = isPost ? { ...writtenFor(context), ...opened.options } : opened?.options;
  return {
    run,
    dialog: opened && (
      <Dialog open opts={options as DispatchEditorOptions} close={() => setOpened(undefined)} />
    ),
  };
}
