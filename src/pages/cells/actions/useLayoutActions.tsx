import { type ReactNode, useState } from "react";
import { useNavigate } from "react-router";
import { DispatchSaveResult } from "../../../dispatch/service/DispatchSaveResult";
import type { DispatchEditorOptions } from "../../../streams/editor/DispatchEditorOptions";
import { DispatchEditor, ManagedLayoutDialog } from "../../../ui/embedded";
import { BehaviorRunner } from "../../behaviors/BehaviorRunner";
import { type CellProps, LayoutCallbackName } from "../CellProps";
import type { LayoutAction } from "./LayoutAction";

/** Runs the actions of a page. `dialog` has to be drawn: some actions open one. */
export function useLayoutActions({ scope, callback }: Pick<CellProps, "scope" | "callback">): {
  run: (action: LayoutAction) => void;
  dialog: ReactNode;
} {
  const [opened, setOpened] = useState<LayoutAction>();
  const navigate = useNavigate();
  const close = () => callback?.(LayoutCallbackName.Actions, "close");

  const run = (action: LayoutAction) => {
    const { target = "", onComplete } = action;
    if (target === "post" || target === "form") {
      setOpened(action);
      return;
    }
    if (target === "behavior") {
      // The saver also tells of attempts that failed: the page stays open for those.
      BehaviorRunner.runBehavior(action, (scope ?? {}) as object, (outcome) => {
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
  const Dialog = opened?.target === "post" ? DispatchEditor : ManagedLayoutDialog;
  return {
    run,
    dialog: opened && (
      <Dialog open opts={opened.options as DispatchEditorOptions} close={() => setOpened(undefined)} />
    ),
  };
}
