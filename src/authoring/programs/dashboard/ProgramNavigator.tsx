import { Accordion, AccordionDetails, AccordionSummary, IconButton } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import type { ProgramCohort } from "../../../core/entities/CohortService";
import type { ListedProgram } from "../../../core/entities/ProgramAdminService";
import type { KindWithDocument } from "../../../core/entities/ProgramKindService";
import { useCohorts } from "../../../core/entities/useCohorts";
import { useNextFocus } from "../../../ui/focus/useNextFocus";
import FaIcon from "../../../ui/icons/FaIcon";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import { kindTitle, type LiveKind } from "./livePrograms";
import ProgramDashboardHeader from "./ProgramDashboardHeader";

/** A program, or one of its cohorts. */
export type ProgramSelection = { kind: KindWithDocument; program: ListedProgram; cohort?: ProgramCohort };

type Props = {
  kinds: readonly LiveKind[];
  selection?: ProgramSelection;
  /** Gets nothing on the way back to all programs. */
  onSelect: (selection?: ProgramSelection) => void;
  dashboard?: string;
  onDashboard: (name: string) => void;
};

/** The live programs with their cohorts, to choose one. */
export default function ProgramNavigator({ kinds, selection, onSelect, dashboard, onDashboard }: Props) {
  const { formatMessage } = useIntl();
  const focusNext = useNextFocus();
  const goBack = () => {
    onSelect();
    focusNext(() => document.querySelector<HTMLElement>(".program-kinds button"));
  };
  return (
    <nav
      className="program-navigator"
      aria-label={formatMessage({ id: "admin.menu.programs", defaultMessage: "Programs" })}
    >
      <header>
        {selection ? (
          <>
            <IconButton
              aria-label={formatMessage({ id: "button.back", defaultMessage: "Back" })}
              onClick={goBack}
            >
              <FaIcon icon="far fa-chevron-left" />
            </IconButton>
            <ProgramDashboardHeader {...selection} dashboard={dashboard} onChoose={onDashboard} />
          </>
        ) : (
          <p className="text-muted">
            <FormattedMessage id="programs.choose" defaultMessage="Choose a program" />
          </p>
        )}
      </header>
      <div className="program-kinds">
        {kinds.map(({ kind, programs }) => (
          <Accordion
            key={kind.id}
            disableGutters
            elevation={0}
            square
            slotProps={{ transition: { unmountOnExit: true } }}
          >
            <AccordionSummary expandIcon={<FaIcon icon="chevron-down" />}>
              <span dir="auto" className="text-truncate">
                {kindTitle(kind)}
              </span>
            </AccordionSummary>
            <AccordionDetails>
              {programs.map((program) => (
                <ProgramLine
                  key={program.id}
                  program={program}
                  selection={selection}
                  onSelect={(cohort) => onSelect({ kind, program, cohort })}
                />
              ))}
            </AccordionDetails>
          </Accordion>
        ))}
      </div>
    </nav>
  );
}

type ProgramLineProps = {
  program: ListedProgram;
  selection?: ProgramSelection;
  onSelect: (cohort?: ProgramCohort) => void;
};

function ProgramLine({ program, selection, onSelect }: ProgramLineProps) {
  const cohorts = useCohorts(program.id!);
  const isSelected = selection?.program.id === program.id;
  return (
    <>
      <button
        type="button"
        className="program-line"
        aria-current={isSelected || undefined}
        onClick={() => onSelect()}
      >
        {program.name}
      </button>
      <WhenLoaded of={cohorts} skeleton={null}>
        {(list) =>
          list.map((cohort) => (
            <button
              key={cohort.id}
              type="button"
              className="program-line is-cohort"
              aria-current={(isSelected && selection?.cohort?.id === cohort.id) || undefined}
              onClick={() => onSelect(cohort)}
            >
              {cohort.name}
            </button>
          ))
        }
      </WhenLoaded>
    </>
  );
}
