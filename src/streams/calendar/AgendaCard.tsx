import { Typography } from "@mui/material";
import type { ReactNode } from "react";
import { dayjs } from "../../core/support/dates/dates";
import { LanguageDateFormats } from "../../core/support/dates/LanguageDateFormats";
import { useToday } from "../../core/support/dates/useToday";
import { localDay } from "../../dispatch/record/localDay";
import BorderedBox from "../../ui/layout/BorderedBox";
import { classNames } from "../../ui/layout/classNames";
import { cardOf } from "../cards/cardOf";
import DispatchBodyView from "../cards/DispatchBodyView";
import { useDispatchCardController } from "../cards/DispatchCardController";
import type { DispatchCardProps } from "../cards/DispatchCardProps";
import DispatchHeaderLine from "../cards/DispatchHeaderLine";
import DispatchProfileImage from "../cards/DispatchProfileImage";
import DispatchTitleLine from "../cards/DispatchTitleLine";
import UnsentCard from "../cards/UnsentCard";
import UnsentNote from "../cards/UnsentNote";
import DispatchCommentList from "../detail/DispatchCommentList";
import DispatchParticipantsBlock from "../detail/DispatchParticipantsBlock";
import TaskResponseView from "../detail/TaskResponseView";
import AgendaMonthHeader from "./AgendaMonthHeader";
import "./agenda.css";

/** A dispatch in a dated list: its day at the side, and a heading where a month begins. */
export default cardOf(function AgendaCard(props) {
  const { dispatch, className } = props;
  const card = useDispatchCardController(dispatch);
  return (
    <>
      <AgendaPlace {...props} onDay={card.clicked}>
        <BorderedBox
          left
          color={dispatch.color || "#aaa"}
          style={{ borderLeft: "4px solid" }}
          className={classNames("agenda-card", className)}
        >
          <DispatchProfileImage dispatch={dispatch} onIcon={card.clicked} />
          <div className="agenda-text">
            <DispatchTitleLine dispatch={dispatch} variant="simple" onClick={card.clicked} />
            <DispatchHeaderLine
              dispatch={dispatch}
              variant="text"
              className="fw-bold"
              onClick={card.clicked}
            />
            <DispatchBodyView dispatch={dispatch} bodyTag="p" onClick={card.clicked} />
            <UnsentNote dispatch={dispatch} />
            <TaskResponseView dispatch={dispatch} />
            <DispatchParticipantsBlock dispatch={dispatch} />
            <DispatchCommentList dispatch={dispatch} variant="simple" limit={4} />
          </div>
        </BorderedBox>
      </AgendaPlace>
      {card.popups}
    </>
  );
}, UnsentAgendaCard);

/** Those that follow on its day or in its month leave both to it. */
function UnsentAgendaCard(props: DispatchCardProps) {
  return (
    <AgendaPlace {...props}>
      <UnsentCard dispatch={props.dispatch} />
    </AgendaPlace>
  );
}

type AgendaPlaceProps = DispatchCardProps & { onDay?: () => void; children: ReactNode };

function AgendaPlace({ onDay, children, ...props }: AgendaPlaceProps) {
  const { dispatch, date, notify } = props;
  const month = newMonth(props);
  const day = date && <AgendaDay date={date} />;
  return (
    <>
      {month && (
        <AgendaMonthHeader
          text={dayjs(month).format("MMMM")}
          report={(pos) => notify?.("scrollPastHeader", { pos, title: dayjs(month).format("MMMM YYYY") })}
        />
      )}
      <div className="agenda-row" data-day={localDay(dispatch)}>
        <div className="agenda-day">
          {day && onDay ? (
            <button type="button" className="plain-button" onClick={onDay}>
              {day}
            </button>
          ) : (
            day
          )}
        </div>
        {children}
      </div>
    </>
  );
}

/** The day with which a month begins in the list. The current month needs no heading at the top. */
function newMonth({ dispatch, index, date, priorDate }: DispatchCardProps): string | undefined {
  const [day, before] = index === 0 ? [localDay(dispatch), undefined] : [date, priorDate];
  if (!day || (index !== 0 && !before)) return undefined;
  return dayjs(day).isSame(dayjs(before), "month") ? undefined : day;
}

function AgendaDay({ date }: { date: string }) {
  const { formatForLang } = LanguageDateFormats;
  const day = dayjs(date);
  const isCurrent = day.isSame(useToday(), "day");
  return (
    <Typography component="span" color={isCurrent ? "primary" : "inherit"}>
      <span className="agenda-weekday">{day.format(formatForLang("agendaDate"))}</span>
      <small>{day.format(formatForLang("agendaDay"))}</small>
    </Typography>
  );
}
