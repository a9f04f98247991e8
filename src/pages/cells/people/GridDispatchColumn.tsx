/*
 * Shows a person's entries of the column's wanted day as compact cards. Where there are none, a
 * button opens the editor if the column names a tracker, and "---" stands there if not. The editor
 * writes for the row's person, and with a period it also gets the day that dayOfPeriod works out
 * from the same column.
 */
import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { machineFormat } from "../../../core/support/dates/dates";
import DispatchCompactCard from "../../../streams/cards/DispatchCompactCard";
import { DispatchEditor } from "../../../ui/embedded";
import { dayOfPeriod, entriesOfPeriod } from "./entriesOfPeriod";
import type { GridColumnProps } from "./GridColumn";

export default function GridDispatchColumn({ column, user, dispatches }: GridColumnProps) {
  // The editor hangs on this alone and not on the list being empty, so it stays open when an entry
  // arrives while somebody is writing.
  const [isWriting, setWriting] = useState(false);
  const { title, createTracker } = column;
  const entries = entriesOfPeriod(dispatches, column);
  return (
    <>
      <div className="attribute-title">{title}</div>
      {entries.map((dispatch) => (
        <DispatchCompactCard key={dispatch.id} dispatch={dispatch} />
      ))}
      {entries.length === 0 &&
        (createTracker ? (
          <Button size="small" variant="outlined" onClick={() => setWriting(true)}>
            + <FormattedMessage id="button.add" defaultMessage="Add" />
          </Button>
        ) : (
          "---"
        ))}
      {isWriting && (
        <DispatchEditor
          open
          opts={{
            tracker: createTracker,
            user: user.id,
            // What is half-written for today belongs to the day on which it is finished.
            date: column.period ? machineFormat(dayOfPeriod(column)) : undefined,
          }}
          close={() => setWriting(false)}
        />
      )}
    </>
  );
}
