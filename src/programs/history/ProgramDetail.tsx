import { IconButton, Slide } from "@mui/material";
import { useMemo } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { calcMetaData } from "../../core/programs/programDays";
import { dayjs } from "../../core/support/dates/dates";
import { useToday } from "../../core/support/dates/useToday";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import FaIcon from "../../ui/icons/FaIcon";
import type { MemberProgram } from "../services/useProgramList";
import ProgramTabs from "./ProgramTabs";
import type { OpenedProgram } from "./useOpenedProgram";

type ProgramDetailProps = {
  program: MemberProgram;
  /** Whose program; the signed-in member's unless given. */
  userId?: string;
  /** Shows the program's name and a way back. */
  header?: boolean;
  opened: OpenedProgram;
};

/** One program of a member: how far it is, and what it holds. */
export default function ProgramDetail({ program, userId, header, opened }: ProgramDetailProps) {
  const today = useToday();
  const meta = useMemo(() => calcMetaData(program, today), [program, today]);
  const tabs = (
    <ProgramTabs
      program={program}
      userId={userId}
      opened={opened}
      meta={meta}
      margin={LayoutMetrics.calcHeight(LayoutMetrics.header, header ? 160 : 40)}
    />
  );
  if (!header) return tabs;
  return (
    <Slide in appear direction="left">
      <div className="program-detail">
        <ProgramDetailHeader program={program} onClose={opened.close} />
        {tabs}
      </div>
    </Slide>
  );
}

function ProgramDetailHeader({ program, onClose }: { program: MemberProgram; onClose: () => void }) {
  const { formatMessage } = useIntl();
  const { baseName, cohortName, startDate, duration } = program;
  const start = dayjs(startDate);
  return (
    <header className="program-detail-header">
      <h1>
        <bdi>{baseName}</bdi>
      </h1>
      <IconButton
        aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
        onClick={onClose}
      >
        <FaIcon icon="fal fa-times" />
      </IconButton>
      <p>
        {start.format("MMM D")} - {start.add(duration ?? 0, "day").format("MMM D YYYY")}
        {cohortName && " · "}
        {cohortName && (
          <FormattedMessage
            id="programs.clan-of"
            defaultMessage="{name} clan"
            values={{ name: cohortName }}
          />
        )}
      </p>
    </header>
  );
}
