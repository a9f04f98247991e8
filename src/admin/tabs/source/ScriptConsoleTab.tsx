import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import CodeEditor from "../../../ui/code/CodeEditor";
import ConfirmDialog from "../../../ui/forms/structured/ConfirmDialog";
import FaIcon from "../../../ui/icons/FaIcon";
import ActionsDropdown from "../../../ui/menus/ActionsDropdown";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import type { SourceOption } from "../../frame/AdminViewOptions";
import { useScriptRun } from "./useScriptRun";
import { useSource } from "./useSource";
import "./source.css";

const modes = { safe: "Safe", live: "Live" } as const;
const levels = { debug: "Debug", info: "Info", error: "Error" } as const;

/** A script, and the means to run it. */
export default function ScriptConsoleTab(props: AdminTabProps) {
  return props.opts.source && <ScriptConsole {...props} source={props.opts.source} />;
}

function ScriptConsole({ source, ...props }: AdminTabProps & { source: SourceOption }) {
  const { draft } = props;
  const { formatMessage } = useIntl();
  const editor = useSource(props, source);
  const { mode, setMode, level, setLevel, isRunning, result, run } = useScriptRun(props, source);
  const [isConfirming, setConfirming] = useState(false);
  const [isConsoleOpen, setConsoleOpen] = useState(Boolean(result));
  const isLive = mode === "live";
  const runLive = <FormattedMessage id="admin.script.run-live" defaultMessage="Run live" />;

  function start(): void {
    setConfirming(false);
    setConsoleOpen(true);
    void run();
  }

  return (
    <div className="script-console">
      <CodeEditor height="100%" {...editor} />
      <div className="script-buttons">
        <Button
          color="inherit"
          aria-expanded={isConsoleOpen}
          startIcon={<FaIcon icon={isConsoleOpen ? "chevron-down" : "chevron-up"} />}
          onClick={() => setConsoleOpen(!isConsoleOpen)}
        >
          <FormattedMessage id="admin.script.console" defaultMessage="Console" />
        </Button>
        <ActionsDropdown
          aria-label={`${formatMessage({ id: "admin.script.level", defaultMessage: "Log level" })}: ${levels[level]}`}
          color="inherit"
          title={levels[level]}
          actions={choices(levels, setLevel)}
        />
        <ActionsDropdown
          aria-label={`${formatMessage({ id: "admin.script.mode", defaultMessage: "Mode" })}: ${modes[mode]}`}
          color={isLive ? "warning" : "success"}
          title={modes[mode]}
          actions={choices(modes, setMode)}
        />
        <Button
          variant="contained"
          color={isLive ? "warning" : "primary"}
          disabled={draft.isChanged || draft.isSaving || isRunning}
          onClick={isLive ? () => setConfirming(true) : start}
        >
          {isLive ? runLive : <FormattedMessage id="admin.script.run" defaultMessage="Run" />}
        </Button>
      </div>
      {isConsoleOpen && (
        <textarea
          readOnly
          className="script-result"
          aria-label={formatMessage({ id: "admin.script.result", defaultMessage: "Result" })}
          value={result}
        />
      )}
      <ConfirmDialog
        open={isConfirming}
        action={runLive}
        onConfirm={start}
        onCancel={() => setConfirming(false)}
      >
        <FormattedMessage
          id="admin.script.live-warning"
          defaultMessage="This is a live run: what the script changes and sends reaches your members, and can't be taken back. A safe run changes nothing."
        />
      </ConfirmDialog>
    </div>
  );
}

function choices<Texts extends Record<string, string>>(texts: Texts, choose: (choice: keyof Texts) => void) {
  return Object.entries(texts).map(([choice, title]) => ({ title, fn: () => choose(choice) }));
}
