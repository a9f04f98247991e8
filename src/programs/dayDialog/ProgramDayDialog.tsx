/*
 * Shows one day in a dialog and switches between three states: the list of tasks, an entry opened
 * from it, and the screen of a started task. Active programs fill the list, and the series take
 * their place when none is active. Before the list is left, its scroll position and focused button
 * are kept, so that it can be restored when it mounts again. Closing tells the owner whether a
 * task was started in the meantime.
 */
import { Dialog, IconButton } from "@mui/material";
import { useMemo, useState } from "react";
import { useIntl } from "react-intl";
import { useNavigate } from "react-router";
import { type ProgramTaskItem, type TaskContainer, variantFromHandle } from "../../core/programs/ProgramPlan";
import { calcMetaData, isActive } from "../../core/programs/programDays";
import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import { Platform } from "../../core/support/platform/Platform";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchDisplayAction } from "../../streams/cards/DispatchDisplayAction";
import SlideUp from "../../ui/dialogs/SlideUp";
import { DispatchDialogs } from "../../ui/embedded";
import FaIcon from "../../ui/icons/FaIcon";
import { placeBefore, useLastingState } from "../../ui/layout/thrownPage";
import { useMoveOnce } from "../../ui/layout/useMoveOnce";
import IncompleteNote, { type IncompleteNoteProps } from "../../ui/loading/IncompleteNote";
import { isLongTask } from "../cards/longTaskQuery";
import { type DispatchesBySource, planOf, type SeriesKindWithPlan } from "../days/programDay";
import type { MemberProgram } from "../services/useProgramList";
import ProgramDayCarousel from "./ProgramDayCarousel";
import SeriesDayView from "./SeriesDayView";
import { startTask } from "./startTask";
import { useDayPlace } from "./useDayPlace";
import "./dayDialog.css";

type ProgramDayDialogProps = {
  open: boolean;
  date: Dayjs;
  programs: readonly MemberProgram[];
  system?: readonly SeriesKindWithPlan[];
  dispatches: DispatchesBySource;
  /** Of the dispatches. */
  state: IncompleteNoteProps;
  /**
   * Slides the dialog in, but only until an entry has been shown. After that it appears at once.
   */
  animate?: boolean;
  /** Hears whether a task was started. */
  onClose: (dirty: boolean) => void;
};

const slideTime = 500;

/** A day of the member's programs in full. Its tasks start here. */
export default function ProgramDayDialog(props: ProgramDayDialogProps) {
  const { open, programs, system = [], dispatches, state, animate, onClose } = props;
  const date = machineFormat(props.date);
  const place = useDayPlace(date);
  const [shown, setShown] = useLastingState<Dispatch | undefined>(`entry of ${date}`, undefined);
  // Worked out once, for the entry that is shown at mount. Entries opened later get their action
  // from show.
  const [action, setAction] = useState(
    () => placeBefore<DispatchDisplayAction>(`post ${shown?.id}`) ?? DispatchDisplayAction.Open,
  );
  // Stays true once an entry was opened here. The dialog is taken away while the entry shows, and
  // would otherwise slide in again on the way back.
  const [wasShown, setWasShown] = useState(false);
  const [isDirty, setDirty] = useState(false);
  const navigate = useNavigate();
  const moveOnce = useMoveOnce();
  const { formatMessage } = useIntl();
  // Has the order of the programs, which the carousel and the choice of colours below rely on when
  // they look up a meta by index.
  const metas = useMemo(() => programs.map((program) => calcMetaData(program, date)), [programs, date]);

  const start = (source: MemberProgram | SeriesKindWithPlan, item: ProgramTaskItem, day: TaskContainer) => {
    const variant = variantFromHandle(source, item.variant);
    // What was done long ago comes last. Until then, a task that is done once could be started a second time.
    if (variant && isLongTask(variant) && state.loading && !state.isComplete) return;
    const path = startTask(source, item, day, date);
    // A task whose variant isn't in the plan has no address. Leaving here keeps the dialog from
    // counting as dirty and from overwriting the kept place.
    if (!path) return;
    setDirty(true);
    // Has to come before the navigation, since it reads the scroll position and the focused button
    // from the list while that is still on the page.
    place.keep();
    // Whoever taps again before an old phone shows the task would come back to it, not to the day.
    moveOnce(() => navigate(path));
  };
  // The place is kept first, because the next render replaces the whole dialog, list included,
  // with the entry. The action goes back to Open, as the one before may have belonged to another
  // entry.
  const show = (dispatch: Dispatch) => {
    place.keep();
    setShown(dispatch);
    setAction(DispatchDisplayAction.Open);
    setWasShown(true);
  };
  // Must stay below all the hooks, so that they run in the same order whether an entry is shown or
  // not.
  if (shown) {
    return (
      <DispatchDialogs
        dispatchId={shown.id}
        userId={shown.userId}
        dispatch={shown}
        action={action}
        onClose={() => setShown(undefined)}
      />
    );
  }
  // The last active program gives the background its colours: on its day 3 they come from the
  // third entry of its days. With no active program the index is -1, the plan is empty and the
  // grey defaults apply.
  const last = programs.findLastIndex((_, index) => metas[index]?.active);
  const { gradientStart = "#222", gradientEnd = "#999" } =
    planOf(programs[last]).days?.[(metas[last]?.todayIs ?? 0) - 1] ?? {};
  const actions = { dispatches, date, onDispatch: show, onTask: start };
  return (
    <Dialog
      open={open}
      fullScreen={Platform.isMobile}
      fullWidth
      onClose={() => onClose(isDirty)}
      slots={Platform.isMobile ? { transition: SlideUp } : undefined}
      transitionDuration={animate && !wasShown ? slideTime : 0}
      slotProps={{
        paper: {
          className: "program-day",
          style: { backgroundImage: `linear-gradient(${gradientStart}, ${gradientEnd})` },
        },
      }}
      aria-labelledby="program-day-date"
    >
      <header>
        <h1 id="program-day-date">{props.date.format("ddd MMM DD YYYY").toUpperCase()}</h1>
        <IconButton
          color="inherit"
          aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
          onClick={() => onClose(isDirty)}
        >
          <FaIcon icon="fal fa-times" />
        </IconButton>
      </header>
      <div ref={place.list} className="program-day-body">
        <IncompleteNote {...state} />
        <ProgramDayCarousel programs={programs} metas={metas} {...actions} />
        {!isActive(metas) && <SeriesDayView system={system} {...actions} />}
      </div>
    </Dialog>
  );
}
