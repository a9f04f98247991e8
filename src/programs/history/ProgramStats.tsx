import { Button, LinearProgress } from "@mui/material";
import { useMemo } from "react";
import { FormattedMessage } from "react-intl";
import { useNavigate } from "react-router";
import { ProgramIcons } from "../../core/programs/ProgramIcons";
import { type ProgramMeta, weekFromDate } from "../../core/programs/programDays";
import { AppContext } from "../../core/server/AppContext";
import { dashboardDate } from "../../core/support/dates/dashboardDate";
import { dayjs } from "../../core/support/dates/dates";
import { settings } from "../../core/support/platform/settings";
import { say } from "../../locales/say";
import FaIcon from "../../ui/icons/FaIcon";
import ScrollArea from "../../ui/layout/ScrollArea";
import { planOf } from "../days/programDay";
import type { ProgramTabProps } from "./ProgramTabs";
import { countByTracker, statValue } from "./programStatistics";
import "./history.css";

type ProgramStatsProps = Pick<ProgramTabProps, "program" | "meta" | "ls" | "margin">;

/** How far the program is, and the counters that its plan defines. */
export default function ProgramStats({ program, meta, ls, margin }: ProgramStatsProps) {
  const icon = ProgramIcons.iconFromProgram(program.baseHandle);
  const counts = useMemo(
    // The query's range ends on the day after the last.
    () => ls && countByTracker(ls.filter(({ when }) => when && weekFromDate(program, when))),
    [ls, program],
  );
  const day = Math.max(meta.programDay ?? 0, program.duration ?? 0) || 1;
  return (
    <ScrollArea margin={margin}>
      <div className="program-stats">
        {icon && (
          <p>
            <img src={icon} alt="stats" width={72} height={72} />{" "}
            <span className="text-muted">{program.baseName?.toUpperCase()}</span>
          </p>
        )}
        <h2>{standing(meta)}</h2>
        <LinearProgress
          variant="determinate"
          color="secondary"
          value={progress(meta, program.duration)}
          aria-label={standing(meta)}
          sx={{ height: 10, borderRadius: 5 }}
        />
        <table>
          <tbody>
            {planOf(program).stats?.map((row, index) => (
              <tr key={index}>
                <td>{row.icon && <FaIcon icon={row.icon} />}</td>
                <td>
                  <bdi>{row.title}</bdi>
                </td>
                <td>
                  <bdi dir="ltr">{counts ? statValue(row, counts, day) : "---"}</bdi>
                </td>
              </tr>
            ))}
          </tbody>
        </table>
        {settings.CLIPBOARD_PROGRAM_KIND_ID && <OpenCards startDate={program.startDate} />}
      </div>
    </ScrollArea>
  );
}

function standing({ isCompleted, programDay }: ProgramMeta): string {
  if (isCompleted) return say("programs.completed", "Completed");
  return programDay
    ? say("programs.day-number", "Day {day}", { day: programDay })
    : say("programs.not-started", "Not started");
}

function progress({ isCompleted, todayIs }: ProgramMeta, duration?: number | null): number {
  if (isCompleted) return 100;
  return todayIs > 0 ? Math.round((todayIs / (duration || 1)) * 100) : 0;
}

/** Leads to the day cards of the program's first day. */
function OpenCards({ startDate }: { startDate?: string | null }) {
  const navigate = useNavigate();
  const open = () => {
    dashboardDate.save(dayjs(startDate).startOf("day"));
    const path = `/${AppContext.orgId}/experimental/${settings.CLIPBOARD_PROGRAM_KIND_ID}`;
    navigate(path, { replace: true });
  };
  return (
    <Button variant="outlined" onClick={open}>
      <FormattedMessage id="programs.open-cards" defaultMessage="Open in Clipboard" />
    </Button>
  );
}
