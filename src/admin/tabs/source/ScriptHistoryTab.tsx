import { useChangesListed } from "../../../core/server/useChangesListed";
import { useLatest } from "../../../core/support/state/useLatest";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import HistoryList from "./HistoryList";
import { logLines } from "./logLines";
import { ScriptResultModel } from "./ScriptResultModel";

/** What a script did when it ran. */
export default function ScriptHistoryTab({ view }: AdminTabProps) {
  const history = useLatest(() => ScriptResultModel.Instance.runsOf(view.id), [view.id]);
  useChangesListed(["scriptResults"], history);
  return (
    <WhenLoaded of={history}>
      {(runs) => (
        <HistoryList entries={runs} opensNewest note={({ status }) => status}>
          {({ log }) => (
            <div className="script-log">
              {logLines(log ?? "").map(({ level, text }, index) => (
                <div key={index} className={level && `is-${level}`}>
                  {text}
                </div>
              ))}
            </div>
          )}
        </HistoryList>
      )}
    </WhenLoaded>
  );
}
