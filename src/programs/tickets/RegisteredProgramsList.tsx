import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { dayjs } from "../../core/support/dates";
import type { MemberProgram } from "../services/useProgramList";
import ProgramKindHeader from "./ProgramKindHeader";

export type RegisteredProgramsListProps = {
  /** Those that have not begun. */
  programs: readonly MemberProgram[];
  working?: boolean;
  drop: (program: MemberProgram) => void;
};

export default function RegisteredProgramsList({ programs, working, drop }: RegisteredProgramsListProps) {
  return (
    <>
      <h2>Registered programs</h2>
      {programs.length === 0 && <p className="text-muted">No upcoming programs</p>}
      {programs.map((program) => (
        <RegisteredProgramRow key={program.id} program={program} working={working} drop={drop} />
      ))}
    </>
  );
}

type RowProps = Omit<RegisteredProgramsListProps, "programs"> & { program: MemberProgram };

function RegisteredProgramRow({ program, working, drop }: RowProps) {
  const [isAsking, setAsking] = useState(false);
  const { baseName, baseHandle, duration, startDate } = program;
  return (
    <div className="program-box">
      <ProgramKindHeader name={baseName} handle={baseHandle} duration={duration} />
      <div className="registered-program">
        <span className="text-muted">Starts {dayjs(startDate).format("MMM D")}</span>
        {isAsking ? (
          <span>
            <Button
              variant="contained"
              color={AppContext.actionColor as "primary"}
              disabled={working}
              onClick={() => drop(program)}
            >
              Confirm drop course
            </Button>{" "}
            <Button variant="outlined" color="inherit" disabled={working} onClick={() => setAsking(false)}>
              <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
            </Button>
          </span>
        ) : (
          <Button variant="outlined" disabled={working} onClick={() => setAsking(true)}>
            Drop course
          </Button>
        )}
      </div>
    </div>
  );
}
