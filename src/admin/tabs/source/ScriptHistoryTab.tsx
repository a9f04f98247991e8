import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../../core/support/dates";
import { useLatest } from "../../../core/support/useLatest";
import ListSkeleton from "../../../ui/components/ListSkeleton";
import LoadFailed from "../../../ui/components/LoadFailed";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import { logLines } from "./logLines";
import { ScriptResultModel } from "./ScriptResultModel";
import "./source.css";

/** What a script did when it ran. */
export default function ScriptHistoryTab({ view }: AdminTabProps) {
  const { data: runs, error, retry } = useLatest(() => ScriptResultModel.Instance.runsOf(view.id), [view.id]);
  const [selected, select] = useState<string>();
  if (!runs) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;
  if (runs.length === 0) {
    return (
      <p className="text-muted">
        <FormattedMessage id="admin.script.no-history" defaultMessage="No history" />
      </p>
    );
  }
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
