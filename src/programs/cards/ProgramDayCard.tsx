import { Button } from "@mui/material";
import { memo, type ReactNode, useState } from "react";
import { FormattedMessage } from "react-intl";
import { activeForDate, type ProgramMeta } from "../../core/programs/programDays";
import { AppContext } from "../../core/server/AppContext";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { textOn } from "../../core/support/brand/colors";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { pressable } from "../../ui/buttons/pressable";
import FaIcon from "../../ui/icons/FaIcon";
import type { DispatchesBySource, SeriesKindWithPlan } from "../days/programDay";
import type { MemberProgram } from "../services/useProgramList";
import { dayCardBackground } from "./dayCardBackground";
import ProgramDayContent from "./ProgramDayContent";
import SeriesDayContent from "./SeriesDayContent";
import "./cards.css";

type ProgramDayCardProps = {
  /** "YYYY-MM-DD" */
  date: string;
  /** Marks today's card, and opens what was locked until then. */
  today: Date;
  programs: readonly MemberProgram[];
  system: readonly SeriesKindWithPlan[];
  /** Where the date lies in each program. */
  meta: readonly ProgramMeta[];
  dispatches: DispatchesBySource;
  onOpen: (date: string) => void;
};

/** A day of the member's programs at a glance. It is drawn again for new dispatches, not while the row moves. */
export default memo(function ProgramDayCard(props: ProgramDayCardProps) {
  const { date, today, programs, system, meta, dispatches, onOpen } = props;
  const [index, setIndex] = useState(0);
  const activeList = activeForDate(programs, true, date);
  // Another date may have fewer programs than the one for which somebody chose.
  const program = activeList[index] ?? activeList[0];
  const activeMeta = program && meta.find(({ id }) => id === program.id);
  return (
    <div
      className="program-card"
      style={dayCardBackground(date, program, activeMeta, system)}
      {...pressable(() => onOpen(date))}
    >
      <span className="visually-hidden">{dayjs(date).format("dddd, LL")}</span>
      <DayBadge
        date={date}
        isToday={date === machineFormat(today)}
        todayIs={activeMeta?.active ? activeMeta.todayIs : undefined}
      />
      {program && activeMeta ? (
        <ProgramDayContent
          program={program}
          meta={activeMeta}
          date={date}
          dispatches={dispatches[program.id!]}
        />
      ) : (
        system.map((kind) => (
          <SeriesDayContent key={kind.id} kind={kind} date={date} dispatches={dispatches[kind.id!]} />
        ))
      )}
      {activeList.length > 1 && (
        <div className="program-card-switch">
          {activeList.map((other, position) =>
            other === program ? null : (
              <Button
                key={other.id}
                variant="outlined"
                color="inherit"
                startIcon={<FaIcon icon="fal fa-sync" />}
                onKeyDown={(event) => event.stopPropagation()}
                onClick={(event) => {
                  event.stopPropagation();
                  setIndex(position);
                }}
              >
                {other.baseName}
              </Button>
            ),
          )}
        </div>
      )}
    </div>
  );
});

/** The program's day, or without one the date. Today's stands out. */
function DayBadge({ date, isToday, todayIs = 0 }: { date: string; isToday: boolean; todayIs?: number }) {
  const day = dayjs(date);
  const lines: ReactNode[] =
    todayIs >= 1
      ? [<FormattedMessage key="day" id="program.day" defaultMessage="DAY" />, todayIs, day.format("MMM D")]
      : [day.format("MMM"), day.format("D"), day.format("YYYY")];
  const background = todayIs >= 1 ? BrandConfig.look.accent : AppContext.boldColor;
  return (
    <div className="program-badge" style={isToday ? { background, color: textOn(background) } : undefined}>
      <small>{lines[0]}</small>
      <strong>{lines[1]}</strong>
      <small>{lines[2]}</small>
    </div>
  );
}
