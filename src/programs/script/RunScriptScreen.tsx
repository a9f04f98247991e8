import { Alert, Button, LinearProgress } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useSession } from "../../core/server/useSession";
import { isMissing } from "../../core/support/isMissing";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { Log } from "../../core/support/Log";
import SaveFailed from "../../ui/components/SaveFailed";
import ScreenTitle from "../../ui/components/ScreenTitle";
import ScrollArea from "../../ui/components/ScrollArea";
import FormField from "../../ui/forms/FormField";
import { ScriptRunService } from "./ScriptRunService";
import "./script.css";

export type ScriptParameter = {
  name: string;
  title?: string;
  /** The kind of its form field; a text field unless given. */
  capture?: string;
  options?: unknown;
  default?: unknown;
};

type ScriptOptions = { script?: string; title?: string; params?: ScriptParameter[] };

/** Something that the org's server does for a member, with what they fill in. */
export default function RunScriptScreen({ opts = "" }: { opts?: string }) {
  const options = useSession().getNavigationOptions<ScriptOptions>(opts);
  return <RunScript key={`${opts} ${options.script}`} {...options} />;
}

const fromDefaults = (params: readonly ScriptParameter[]): Record<string, unknown> =>
  Object.fromEntries(params.map((param) => [param.name, param.default]));

type RunState = "ready" | "sending" | "sent" | "failed";

function RunScript({ script, title = "Run script", params = [] }: ScriptOptions) {
  const [data, setData] = useState(() => fromDefaults(params));
  const [state, setState] = useState<RunState>("ready");
  const [message, setMessage] = useState<string>();
  const isSending = state === "sending";
  const isFilled = params.every(({ name }) => isFilledIn(data[name]));

  const send = async () => {
    if (!script) return;
    setState("sending");
    try {
      const answer = await ScriptRunService.Instance.runScript(script, data);
      setMessage(answer?.errorMsg ?? undefined);
      setState(answer?.result === true ? "sent" : "failed");
    } catch (failure) {
      Log.error(failure);
      setMessage(undefined);
      setState("failed");
    }
  };

  return (
    <ScrollArea margin={LayoutMetrics.calcHeight(LayoutMetrics.header, 80)}>
      <div className="run-script">
        <ScreenTitle label={title} />
        {state === "sent" ? (
          <>
            <Alert severity="success">
              <FormattedMessage id="script.complete" defaultMessage="Complete" />
            </Alert>
            <Button
              variant="outlined"
              onClick={() => {
                setData(fromDefaults(params));
                setState("ready");
              }}
            >
              <FormattedMessage id="script.another" defaultMessage="Another" />
            </Button>
          </>
        ) : (
          <>
            {isSending && <LinearProgress />}
            {params.map(({ name, title: label, capture = "field", options }) => (
              <FormField
                key={name}
                field={name}
                display={capture}
                label={label}
                value={data[name]}
                disabled={isSending}
                ls={[label, name, capture, options]}
                change={(field, value) => setData((earlier) => ({ ...earlier, [field]: value }))}
              />
            ))}
            {state === "failed" && (message ? <Alert severity="error">{message}</Alert> : <SaveFailed />)}
            <Button variant="contained" disabled={!script || !isFilled || isSending} onClick={send}>
              {state === "failed" ? (
                <FormattedMessage id="script.failed" defaultMessage="Failed" />
              ) : (
                <FormattedMessage id="button.send" defaultMessage="Send" />
              )}
            </Button>
          </>
        )}
      </div>
    </ScrollArea>
  );
}

/** A number and a "no" are answers, too. */
function isFilledIn(value: unknown): boolean {
  if (isMissing(value) || value === "") return false;
  return typeof value !== "object" || Object.keys(value as object).length > 0;
}
