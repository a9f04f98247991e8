import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../../core/support/dates";
import { useLatest } from "../../../core/support/useLatest";
import WhenLoaded from "../../../ui/components/WhenLoaded";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import { logLines } from "./logLines";
import { type ScriptResult, ScriptResultModel } from "./ScriptResultModel";
import "./source.css";

/** What a script did when it ran. */
export default function ScriptHistoryTab({ view }: AdminTabProps) {
  const history = useLatest(() => ScriptResultModel.Instance.runsOf(view.id), [view.id]);
  return (
    <WhenLoaded of={history}>
      {(runs) =>
        runs.length > 0 ? (
          <ScriptHistory runs={runs} />
        ) : (
          <p className="text-muted">
            <FormattedMessage id="admin.script.no-history" defaultMessage="No history" />
          </p>
        )
      }
    </WhenLoaded>
  );
}

function ScriptHistory({ runs }: { runs: readonly ScriptResult[] }) {
  const [selected, select] = useState<string>();
  const shown = runs.find(({ id }) => id === selected) ?? runs[0]!;
  return (
    <div className="script-history">
      <ul>
        {runs.map(({ id, createdAt, status }) => (
          <li key={id}>
            <button type="button" aria-current={id === shown.id} onClick={() => select(id!)}>
              <span>{dayjs(createdAt).format("DD MMM YYYY")}</span>
              <span>{dayjs(createdAt).format("ddd hh:mma")}</span>
              <span>{status}</span>
            </button>
          </li>
        ))}
      </ul>
      <div className="script-log">
        {logLines(shown.log ?? "").map(({ level, text }, index) => (
          <div key={index} className={level && `is-${level}`}>
            {text}
          </div>
        ))}
      </div>
    </div>
  );
}
