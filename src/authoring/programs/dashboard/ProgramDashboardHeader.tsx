import { Fragment } from "react";
import type { ListedProgram } from "../../../core/entities/ProgramAdminService";
import type { KindWithDocument } from "../../../core/entities/ProgramKindService";
import { calcDate, calcWeek } from "../../../core/programs/programDays";
import { dayjs } from "../../../core/support/dates";
import { capitalized } from "../../../core/support/texts";
import TextLink from "../../../ui/components/TextLink";
import { dashboardsOf } from "./dashboardsOf";
import { kindTitle } from "./livePrograms";

type Props = {
  program: ListedProgram;
  kind: KindWithDocument;
  dashboard?: string;
  onChoose: (dashboard: string) => void;
};

/** The chosen program in two lines, and the dashboards that it has. */
export default function ProgramDashboardHeader({ program, kind, dashboard, onChoose }: Props) {
  return (
    <div key={program.id} className="fading-in">
      <h2 className="text-truncate">{kindTitle(kind)}</h2>
      <p>{dateLine(program.startDate ?? "", kind.duration ?? 0)}</p>
      <p>
        {Object.keys(dashboardsOf(kind)).map((name, index) => (
          <Fragment key={name}>
            {index > 0 && "\u00a0|\u00a0"}
            <TextLink
              aria-current={name === dashboard || undefined}
              underline={name === dashboard ? "always" : "hover"}
              onClick={() => onChoose(name)}
            >
              {capitalized(name.toLowerCase())}
            </TextLink>
          </Fragment>
        ))}
      </p>
    </div>
  );
}

function dateLine(startDate: string, duration: number): string {
  const start = dayjs(startDate);
  const end = start.add(duration - 1, "day");
  const day = calcDate(startDate);
  const place = duration > 0 && day <= duration ? `w ${calcWeek(startDate)} d ${day}` : "ended";
  return `${start.format("MMM D")} ~ ${end.format("MMM D")} | ${place}`;
}
