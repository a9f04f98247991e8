/*
 * Shows the entries sorted by body and lets one be opened or deleted. Deleting runs through a
 * single state: a tap on the cross asks, a tap on Delete calls deleteEntry, and only its success
 * reaches onDeleted, where ScheduleEditor takes the entry out of its list and saves the schedule.
 * The list itself removes no row, it draws what entries holds. Since the focused button vanishes
 * when the question goes away, focus is handed to a row afterwards.
 */
import { Button, IconButton } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { timeDelta, timeRange } from "../../core/support/dates/minutesOfDay";
import { Log } from "../../core/support/Log";
import { compareText } from "../../core/support/texts/texts";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import { namesOfDays } from "../../ui/forms/dates/weekdays";
import FaIcon from "../../ui/icons/FaIcon";
import SaveFailed from "../../ui/notices/SaveFailed";
import { deleteEntry } from "./clusterEntries";
import type { ClusterEntry } from "./clusterEntryMutations";

type ClusterEntryListProps = {
  entries: readonly ClusterEntry[];
  disabled: boolean;
  onOpen: (entry: ClusterEntry) => void;
  onDeleted: (entry: ClusterEntry) => void;
};

/** The entries of a schedule by name. One is deleted only after a second tap. */
export default function ClusterEntryList({ entries, disabled, onOpen, onDeleted }: ClusterEntryListProps) {
  // One state for the whole list, so asking about another entry withdraws the earlier question.
  // Undefined means that nothing is asked; a failure puts the state back to asked, with the error
  // shown below the buttons.
  const [deleting, setDeleting] = useState<{ id?: string; state: "asked" | "sending"; failure?: Error }>();
  const { formatMessage } = useIntl();
  const list = useRef<HTMLUListElement>(null);
  const focusNext = useNextFocus();
  const isBusy = disabled || deleting?.state === "sending";
  // The check for undefined matters because the id is optional: without it, an entry that has no
  // id would match while nothing is being deleted.
  const isAsked = ({ id }: ClusterEntry) => deleting !== undefined && deleting.id === id;
  // Sorted on a copy, since sort() works in place and would reorder the caller's array.
  const sorted = [...entries].sort((a, b) => compareText(a.body ?? "", b.body ?? ""));
  const focusRow = (index: number) =>
    focusNext(() => {
      // Rows are looked up when the callback runs, and the index is held to the last one: index 2
      // with two rows left gives row 1. An empty list gives index -1 and thus undefined.
      const rows = list.current?.querySelectorAll<HTMLElement>(".schedule-entry-row");
      return rows?.[Math.min(index, rows.length - 1)];
    });

  const remove = async (entry: ClusterEntry, index: number) => {
    setDeleting({ id: entry.id, state: "sending" });
    try {
      await deleteEntry(entry);
    } catch (failure) {
      Log.error(failure);
      setDeleting({ id: entry.id, state: "asked", failure: failure as Error });
      // Leaves before onDeleted, so the entry stays in the list and can be tried again.
      return;
    }
    setDeleting(undefined);
    focusRow(index);
    onDeleted(entry);
  };

  return (
    <ul ref={list} className="schedule-entries">
      {sorted.map((entry, index) => (
        <li key={entry.id}>
          <button
            type="button"
            className="plain-button schedule-entry-row"
            // A disabled button would lose the focus that comes back to it from a dialog.
            aria-disabled={isBusy}
            onClick={() => isBusy || onOpen(entry)}
          >
            <strong dir="auto">{entry.body || "---"}</strong>
            <span>{namesOfDays(entry.dayMask)}</span>
            <span>
              <bdi>{timeRange(entry.startTime, entry.endTime)}</bdi>
            </span>
            <span className="text-muted">
              <bdi>{timeDelta(entry.startTime, entry.endTime)}</bdi>
            </span>
          </button>
          <IconButton
            aria-label={formatMessage(
              { id: "schedules.delete-entry", defaultMessage: "Delete {name}" },
              { name: entry.body },
            )}
            disabled={isBusy}
            style={{ visibility: isAsked(entry) ? "hidden" : undefined }}
            onClick={() => setDeleting({ id: entry.id, state: "asked" })}
          >
            <FaIcon icon="far fa-times" />
          </IconButton>
          {isAsked(entry) && (
            <span className="schedule-entry-delete">
              <Button color="error" disabled={isBusy} onClick={() => remove(entry, index)}>
                <FormattedMessage id="button.delete" defaultMessage="Delete" />
              </Button>
              <Button
                autoFocus
                disabled={isBusy}
                onClick={() => {
                  setDeleting(undefined);
                  focusRow(index);
                }}
              >
                <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
              </Button>
            </span>
          )}
          {isAsked(entry) && deleting?.failure && <SaveFailed failure={deleting.failure} />}
        </li>
      ))}
    </ul>
  );
}
