import { useState } from "react";
import { useIntl } from "react-intl";
import { ScriptService } from "../../../core/entities/ScriptService";
import { signedOut } from "../../../core/server/sessionEvents";
import { Visit } from "../../../core/server/Visit";
import { Log } from "../../../core/support/Log";
import { Store, useStore } from "../../../core/support/state/Store";
import { TabMap } from "../../../core/support/storage/TabMap";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import type { SourceOption } from "../../frame/AdminViewOptions";
import { storedSource } from "./sourceText";

type Run = { isRunning: boolean; result: string };

/** By script: it goes on running while its admin looks at something else, and must not be started a second time. */
const runs = new Map<string, Store<Run>>();
/** By script, what a live run has to say to whoever reloads the page before its answer is there. */
const unanswered = new TabMap<string>("live runs");
signedOut.listen(() => {
  runs.clear();
  unanswered.clear();
});

function runOf(id: string): Store<Run> {
  const start = () => ({ isRunning: false, result: unanswered.get(id) ?? "" });
  const run = runs.get(id) ?? new Store<Run>(start());
  runs.set(id, run);
  return run;
}

/** Runs a script as it is saved and shown. */
export function useScriptRun({ view, draft }: Pick<AdminTabProps, "view" | "draft">, source: SourceOption) {
  const { formatMessage } = useIntl();
  const [mode, setMode] = useState(source.mode ?? "safe");
  const [level, setLevel] = useState(source.level ?? "info");
  const current = runOf(view.id);
  const { isRunning, result } = useStore(current);

  async function run(): Promise<void> {
    if (isRunning) return;
    const scripts = Visit.now().of(ScriptService.Instance);
    current.set({ isRunning: true, result: formatMessage(texts.running) });
    const end = (text: string) => current.set({ isRunning: false, result: text });
    // Each live run is chosen anew.
    setMode("safe");
    let failed = texts.lost;
    try {
      const now = await draft.readAnew();
      if (!now) return end(formatMessage(texts.gone));
      if (storedSource(now, source) !== storedSource(view, source)) return end(formatMessage(texts.changed));
      if (mode === "live") {
        failed = texts.liveLost;
        unanswered.set(view.id, formatMessage(failed));
      }
      const { data } = await scripts.invoke(view.id, mode, level);
      // A page that is being left hears that its requests fail, and the run goes on.
      unanswered.delete(view.id);
      const { resultMsg, errorMsg } = data!.invokeScript!;
      end(resultMsg || errorMsg || "");
    } catch (failure) {
      Log.error(failure);
      end(formatMessage(failed));
    }
  }

  return { mode, setMode, level, setLevel, isRunning, result, run };
}

const texts = {
  gone: { id: "console.gone", defaultMessage: "Somebody else has deleted this." },
  changed: {
    id: "admin.script.changed",
    defaultMessage: "Not run: somebody else has changed this script. Above is the new one.",
  },
  running: { id: "admin.script.running", defaultMessage: "Running..." },
  lost: { id: "admin.script.lost", defaultMessage: "Error running script (timeout)" },
  liveLost: {
    id: "admin.script.live-lost",
    defaultMessage:
      "Error running script (timeout). It may have run all the same: look into its history before you run it again.",
  },
};
