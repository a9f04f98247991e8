import { useState } from "react";
import { useIntl } from "react-intl";
import { ScriptService } from "../../../core/entities/ScriptService";
import { Log } from "../../../core/support/Log";
import type { SourceOption } from "../../frame/AdminViewOptions";

/** Runs a script as it is saved. */
export function useScriptRun(id: string, source: SourceOption) {
  const { formatMessage } = useIntl();
  const [mode, setMode] = useState(source.mode ?? "safe");
  const [level, setLevel] = useState(source.level ?? "info");
  const [isRunning, setRunning] = useState(false);
  const [result, setResult] = useState("");

  async function run(): Promise<void> {
    if (isRunning) return;
    setRunning(true);
    setResult(formatMessage(texts.running));
    try {
      const { data } = await ScriptService.Instance.invoke(id, mode, level);
      const { resultMsg, errorMsg } = data!.invokeScript!;
      setResult(resultMsg || errorMsg || "");
    } catch (failure) {
      Log.error(failure);
      setResult(formatMessage(mode === "live" ? texts.liveLost : texts.lost));
    }
    setRunning(false);
    // Each live run is chosen anew.
    setMode("safe");
  }

  return { mode, setMode, level, setLevel, isRunning, result, run };
}

const texts = {
  running: { id: "admin.script.running", defaultMessage: "Running..." },
  lost: { id: "admin.script.lost", defaultMessage: "Error running script (timeout)" },
  liveLost: {
    id: "admin.script.live-lost",
    defaultMessage:
      "Error running script (timeout). It may have run all the same: look into its history before you run it again.",
  },
};
