import { useChangesListed } from "../../../core/server/useChangesListed";
import { useLatest } from "../../../core/support/state/useLatest";
import UserNameText from "../../../people/users/UserNameText";
import { formatJson } from "../../../ui/code/formatJson";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import HistoryList from "./HistoryList";
import { LayoutHistoryService } from "./LayoutHistoryService";

/** The documents that a layout had, to be read and copied. */
export default function LayoutHistoryTab({ view }: AdminTabProps) {
  const history = useLatest(() => LayoutHistoryService.Instance.revisionsOf(view.id), [view.id]);
  useChangesListed(["layouts"], history);
  return (
    <WhenLoaded of={history}>
      {(revisions) => (
        <HistoryList entries={revisions} note={({ userId }) => <UserNameText id={userId} />}>
          {({ markup }) => (
            <textarea className="revision-text" readOnly aria-label="JSON" value={formatJson(markup ?? "")} />
          )}
        </HistoryList>
      )}
    </WhenLoaded>
  );
}
