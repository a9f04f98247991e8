import { Fragment } from "react";
import { FormattedMessage } from "react-intl";
import type { ListedProgram } from "../../../core/entities/ProgramAdminService";
import type { KindWithDocument } from "../../../core/entities/ProgramKindService";
import { calcDate, calcWeek } from "../../../core/programs/programDays";
import { dayjs } from "../../../core/support/dates/dates";
import { useToday } from "../../../core/support/dates/useToday";
import { capitalized } from "../../../core/support/texts/texts";
import TextLink from "../../../ui/buttons/TextLink";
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
  const startDate = program.startDate ?? "";
  const start = dayjs(startDate);
  const duration = kind.duration ?? 0;
  const today = useToday();
  const day = calcDate(startDate, today);
  return (
    <div key={program.id} className="fading-in">
      <h2 dir="auto" className="text-truncate">
        {kindTitle(kind)}
      </h2>
      <p>
        {start.format("MMM D")} ~ {start.add(duration - 1, "day").format("MMM D")} |{" "}
        {duration > 0 && day <= duration ? (
          <FormattedMessage
            id="programs.week-and-day"
            defaultMessage="w {week} d {day}"
            values={{ week: calcWeek(startDate, today), day }}
          />
        ) : (
          <FormattedMessage id="programs.ended" defaultMessage="ended" />
        )}
      </p>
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
