import { Alert, Button, LinearProgress } from "@mui/material";
import { useEffect, useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import { useSession } from "../../core/server/useSession";
import { setPath } from "../../core/support/documents/paths";
import { Log } from "../../core/support/Log";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { say } from "../../locales/say";
import FormField from "../../ui/forms/FormField";
import { useFollowedState } from "../../ui/forms/useFollowedState";
import { whenSettled } from "../../ui/forms/whenSettled";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import ScrollArea from "../../ui/layout/ScrollArea";
import { useLastingState } from "../../ui/layout/thrownPage";
import SaveFailed from "../../ui/notices/SaveFailed";
import { fromDefaults, isComplete, type ScriptOptions, scriptOptions } from "./ScriptOptions";
import { ScriptRunService } from "./ScriptRunService";
import "./script.css";

/** Something that the org's server does for a member, with what they fill in. */
export default function RunScriptScreen({ opts = "" }: { opts?: string }) {
  const given = useSession().getNavigationOptions(opts);
  const latest = useMemo(() => scriptOptions(given, "Script") ?? {}, [given]);
  // An admin can put another entry in its place while somebody fills it in.
  const [opened] = useFollowedState(opts, () => latest);
  const options = opened.script && latest.script !== opened.script ? opened : latest;
  return <RunScript key={`${opts} ${options.script}`} {...options} />;
}

const maybeRun = () =>
  say("script.maybe-run", "No answer came. It may have run all the same: look before you send it again.");

type RunState = "ready" | "sending" | "sent" | "failed";

function RunScript({ script, title = say("script.title", "Run script"), params = [] }: ScriptOptions) {
  const [data, setData] = useLastingState(`script ${script}`, fromDefaults(params));
  const [state, setState] = useLastingState<RunState>(`run of ${script}`, "ready");
  const [failure, setFailure] = useState<unknown>();
  const isSending = state === "sending";
  // Its answer went with a page that the phone threw away.
  useEffect(() => setState((before) => (before === "sending" ? "failed" : before)), [setState]);

  const send = async () => {
    if (!script) return;
    setState("sending");
    try {
      await ScriptRunService.Instance.runScript(script, data);
      setState("sent");
      setData(fromDefaults(params));
    } catch (reason) {
      Log.error(reason);
      setFailure(reason);
      setState("failed");
    }
  };

  return (
    <ScrollArea margin={LayoutMetrics.calcHeight(LayoutMetrics.header, 80)}>
      <div className="screen-column run-script">
        <ScreenTitle label={title} />
        {state === "sent" ? (
          <>
            <Alert severity="success">
              <FormattedMessage id="script.complete" defaultMessage="Complete" />
            </Alert>
            <Button variant="outlined" onClick={() => setState("ready")}>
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
                opts={options}
                document={data}
                change={(path, value) => setData((earlier) => withAnswer(earlier, name, path, value))}
              />
            ))}
            {state === "failed" && <SaveFailed failure={failure} text={maybeRun()} />}
            <Button
              variant="contained"
              disabled={!script || !isComplete(params, data) || isSending}
              onClick={whenSettled(send)}
            >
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

/** Fields that stand beside each other under one name report their own paths. */
const withAnswer = (data: Record<string, unknown>, name: string, path: string, value: unknown) => ({
  ...data,
  [name]: path === name ? value : setPath(data[name], path, value),
});
