import { type ReactNode, useRef, useState } from "react";
import { useNavigate } from "react-router";
import { dayjs, machineFormat } from "../../../core/support/dates/dates";
import { DispatchSaveResult } from "../../../dispatch/service/DispatchSaveResult";
import type { DispatchEditorOptions } from "../../../streams/editor/DispatchEditorOptions";
import { isToday } from "../../../ui/dates/dateSteps";
import { DispatchEditor, ManagedLayoutDialog } from "../../../ui/embedded";
import { notices } from "../../../ui/notices/notices";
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
  date,
  callback,
}: Pick<CellProps, "scope" | "context" | "date" | "callback">): {
  run: (action: LayoutAction) => void;
  dialog: ReactNode;
} {
  const [opened, setOpened] = useState<LayoutAction>();
  const latest = useRef<{ action?: LayoutAction; at: number }>({ at: 0 });
  const navigate = useNavigate();
  const close = () => callback?.(LayoutCallbackName.Actions, "close");

  /** What is written on a page about another day is of that day. */
  const day = date && !isToday(dayjs(date)) ? machineFormat(date) : undefined;
  const isDoubled = (action: LayoutAction) => {
    const { action: before, at } = latest.current;
    latest.current = { action, at: Date.now() };
    return action === before && Date.now() - at < doubleTap;
  };

  const run = (action: LayoutAction) => {
    const { target = "", onComplete } = action;
    if (target === "post" || target === "form") {
      setOpened(action);
      return;
    }
    if (target === "behavior") {
      const isEntry = action.behavior === "dispatch";
      if (isEntry && isDoubled(action)) return;
      BehaviorRunner.runBehavior({ ...writtenFor(context), day, ...action }, scope as object, (outcome) => {
        // The saver also tells of attempts that failed: the page stays open for those.
        const hasFailed = isEntry && outcome === DispatchSaveResult.Error;
        if (onComplete === "close" && !hasFailed) close();
      });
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
      <Dialog
        open
        opts={{
          ...writtenFor(context),
          ...(day && { date: day }),
          ...(opened.options as DispatchEditorOptions),
        }}
        close={() => setOpened(undefined)}
      />
    ),
  };
}
