import { Button, IconButton, TextField } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import type { ExportFormat } from "../../dispatch/export/DataExporter";
import FaIcon from "../../ui/icons/FaIcon";
import { onKeys } from "../../ui/keyboard/onKeys";
import BuilderHelpDialog from "../reference/BuilderHelpDialog";

export type QueryView = "stream" | "count" | "table";

const views: Record<QueryView, string> = {
  stream: "far fa-stream",
  count: "far fa-sigma",
  table: "far fa-table",
};

/** A second press would only ask for the same file again. */
const exportPause = 3000;

type Props = {
  query: string;
  change: (query: string) => void;
  run: () => void;
  export?: (format: ExportFormat) => void;
  /** The current one, where a tester has several. */
  view?: QueryView;
  switchView?: (view: QueryView) => void;
};

/** Where the text of a query is typed and run. */
export default function QueryBox({ query, change, run, export: save, view, switchView }: Props) {
  const { formatMessage } = useIntl();
  const [showsHelp, setShowsHelp] = useState(false);
  const [isSaving, setSaving] = useState(false);

  const saveAs = (format: ExportFormat) => () => {
    save?.(format);
    setSaving(true);
    setTimeout(() => setSaving(false), exportPause);
  };

  return (
    <search className="query-box" onKeyDown={onKeys({ "ctrl+enter": run })}>
      <TextField
        multiline
        fullWidth
        rows={4}
        autoFocus
        label={formatMessage({ id: "dispatch.enter-query", defaultMessage: "Enter query" })}
        value={query}
        onChange={({ target }) => change(target.value)}
        slotProps={{
          htmlInput: { autoComplete: "off", autoCorrect: "off", autoCapitalize: "off", spellCheck: false },
        }}
      />
      <div className="query-actions">
        {view &&
          (Object.keys(views) as QueryView[]).map((name) => (
            <IconButton
              key={name}
              aria-label={name}
              disabled={name === view}
              onClick={() => switchView?.(name)}
            >
              <FaIcon icon={views[name]} />
            </IconButton>
          ))}
        {save && (
          <>
            <FaIcon icon="fal fa-arrow-square-down" />
            <Button color="inherit" disabled={isSaving || !query} onClick={saveAs("csv")}>
              CSV
            </Button>
            <Button color="inherit" disabled={isSaving || !query} onClick={saveAs("json")}>
              JSON
            </Button>
          </>
        )}
        <Button color="inherit" onClick={() => setShowsHelp(true)}>
          <FormattedMessage id="admin.testers.help" defaultMessage="Help" />
        </Button>
        <Button variant="contained" disabled={!query} onClick={run}>
          <FormattedMessage id="dispatch.query" defaultMessage="Query" />
        </Button>
      </div>
      {showsHelp && <BuilderHelpDialog show onClose={() => setShowsHelp(false)} />}
    </search>
  );
}
