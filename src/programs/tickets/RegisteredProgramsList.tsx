/*
 * Lists the programs a member is registered for, each with its start date and a way to drop it in
 * two steps. The list holds no state: every row keeps its own step, and a confirmed drop goes up
 * to the parent through the callback. A row goes when the parent no longer passes its program.
 */
import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { dayjs } from "../../core/support/dates/dates";
import type { ProgramRecord } from "../services/ProgramService";
import ProgramKindHeader from "./ProgramKindHeader";

type RegisteredProgramsListProps = {
  /** Those that have not begun. */
  programs: readonly Partial<ProgramRecord>[];
  /**
   * One flag for the whole list: while it is set, the buttons of every row are disabled, not just
   * those of the row being dropped.
   */
  working?: boolean;
  /**
   * Called from the confirm button alone. The row stays at its question afterwards, until its
   * program leaves the list or somebody cancels.
   */
  drop: (program: Partial<ProgramRecord>) => void;
};

export default function RegisteredProgramsList({ programs, working, drop }: RegisteredProgramsListProps) {
  return (
    <>
      <h2>
        <FormattedMessage id="programs.registered" defaultMessage="Registered programs" />
      </h2>
      {programs.length === 0 && (
        <p className="text-muted">
          <FormattedMessage id="programs.none-upcoming" defaultMessage="No upcoming programs" />
        </p>
      )}
      {programs.map((program) => (
        <RegisteredProgramRow key={program.id} program={program} working={working} drop={drop} />
      ))}
    </>
  );
}

type RowProps = Omit<RegisteredProgramsListProps, "programs"> & { program: Partial<ProgramRecord> };

function RegisteredProgramRow({ program, working, drop }: RowProps) {
  // Cancelled looks like idle but gives the focus to the drop button, since the focused cancel
  // button has just gone. The two must stay apart, or every row would claim the focus when the
  // list opens.
  const [step, setStep] = useState<"idle" | "asking" | "cancelled">("idle");
  const { baseName, baseHandle, duration, startDate } = program;
  return (
    <div className="program-box">
      <ProgramKindHeader name={baseName} handle={baseHandle} duration={duration} />
      <div className="registered-program">
        <span className="text-muted">
          <FormattedMessage
            id="programs.starts-on"
            defaultMessage="Starts {date}"
            values={{ date: dayjs(startDate).format("MMM D") }}
          />
        </span>
        {step === "asking" ? (
          <span className="start-date-buttons">
            <Button
              variant="contained"
              color={AppContext.actionColor as "primary"}
              disabled={working}
              // The question appears under the pointer: a double click doesn't answer it.
              onClick={({ detail }) => detail !== 2 && drop(program)}
            >
              <FormattedMessage id="programs.confirm-drop" defaultMessage="Confirm drop course" />
            </Button>
            <Button
              variant="outlined"
              color="inherit"
              autoFocus
              disabled={working}
              onClick={() => setStep("cancelled")}
            >
              <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
            </Button>
          </span>
        ) : (
          <Button
            variant="outlined"
            autoFocus={step === "cancelled"}
            disabled={working}
            onClick={() => setStep("asking")}
          >
            <FormattedMessage id="programs.drop" defaultMessage="Drop course" />
          </Button>
        )}
      </div>
    </div>
  );
}
