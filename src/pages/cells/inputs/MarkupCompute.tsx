import { Box, Button, CircularProgress } from "@mui/material";
import { useContext, useEffect, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { type CalendarDay, todayHere } from "../../../core/support/dates/calendarDay";
import { useCalendarDay } from "../../../core/support/dates/useToday";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { DispatchSaveResult } from "../../../dispatch/service/DispatchSaveResult";
import { useBackKey } from "../../../ui/dialogs/backKey";
import { whenSettled } from "../../../ui/forms/whenSettled";
import FaIcon from "../../../ui/icons/FaIcon";
import { placeBefore, tellPlace } from "../../../ui/layout/thrownPage";
import type { Behavior } from "../../behaviors/BehaviorRunner";
import { isSaving } from "../../host/formDraft";
import { askedValues, filesIn, isMeasured, namesIn } from "../../host/formFields";
import type { PageState, PageValues } from "../../host/PageState";
import { PageContext, usePage } from "../../host/usePage";
import { cellsOf, type LayoutDocument } from "../../LayoutDocument";
import { type CellProps, LayoutCallbackName } from "../CellProps";
import { kindName } from "../cellKinds";
import type { MarkupCellConfig } from "../MarkupCellConfig";
import { type ComputeSettings, computeValues } from "./computeValues";
import { inputKinds } from "./inputKinds";

export type ComputeCellSettings = ComputeSettings & {
  behaviors?: Behavior[];
  /** Saves the computed values as an entry of this tracker. */
  save?: { tracker?: string };
};

const alignments: Record<string, string> = { left: "flex-start", right: "flex-end" };

/** The cells of its page, or of its step of a wizard. */
function neighboursOf(cell: MarkupCellConfig, layout: LayoutDocument): MarkupCellConfig[] {
  const steps: LayoutDocument[] = layout.pages ?? [layout];
  return steps.map(cellsOf).find((cells) => cells.includes(cell)) ?? [];
}

/** Whether members enter something beside the cell. */
const standsAmongFields = (cell: MarkupCellConfig, layout: LayoutDocument): boolean =>
  neighboursOf(cell, layout).some((other) => {
    const name = kindName(other);
    return Object.hasOwn(inputKinds, name) && name !== "compute" && name !== "QR";
  });

/** What is entered in the other forms of the page: each ends with a cell that saves. */
function namesOfOthers(cell: MarkupCellConfig, layout: LayoutDocument, values: PageValues["shared"]) {
  const cells = neighboursOf(cell, layout);
  const place = cells.indexOf(cell);
  const first = cells.findLastIndex((other, at) => at < place && isSaving(other)) + 1;
  const isLast = !cells.slice(place + 1).some(isSaving);
  const others = [...cells.slice(0, first), ...(isLast ? [] : cells.slice(place))];
  return others.flatMap((other) => namesIn(other, values));
}

/**
 * The end of a form: works out its result, saves it, and offers to close the page. It does so when it appears, unless
 * the fields stand beside it: then nothing is entered yet, and a button saves.
 */
export default function MarkupCompute({
  cell,
  layout,
  context,
  callback,
  updateShared,
  timer,
  path,
}: CellProps<ComputeCellSettings>) {
  const { save, behaviors = [], options = {} } = cell;
  const page = useContext(PageContext);
  const hasButton = isSaving(cell) && standsAmongFields(cell, layout);
  const [isReady, setReady] = useState(!save);
  const [isUnsent, setUnsent] = useState(false);
  const [saved, setSaved] = useState<{ page: PageState; day: CalendarDay }>();
  const today = useCalendarDay();
  const isBegun = usePage(({ begunFor, entered, shared }) => {
    if (!begunFor || entered.size === 0) return begunFor !== undefined;
    const others = namesOfOthers(cell, layout, shared);
    return [...entered].some((name) => !others.includes(name));
  });
  const isUnsaved = hasButton && (isBegun || saved?.page !== page || saved.day !== today);
  const hasRun = useRef(false);
  const place = useRef<HTMLDivElement>(null);
  /** Nothing has been entered since, nor in another form of the page. */
  const isAllSent = usePage(({ begunFor }) => isSaving(cell) && saved !== undefined && !begunFor);
  const close = () => callback?.(LayoutCallbackName.Compute, "close");
  // The dialog around a form would ask whether to leave it.
  useBackKey(callback !== undefined && isAllSent, place, close);

  const compute = useStableCallback((isDone?: boolean) => {
    setReady(!save || isDone === true);
    const { written, values } = computeValues(
      cell,
      askedValues({ layout, path, context }, page.state.shared),
    );
    for (const [key, value] of Object.entries(written)) updateShared(key, value);
    if (timer) {
      timer.stop();
      const time = Math.round(timer.elapsed / 1000) || undefined;
      if (isMeasured(layout, "time")) values.time = time;
      if (isMeasured(layout, "timeTotal")) {
        // What stands there is that of the answer before.
        values.timeTotal = undefined;
        updateShared("timeTotal", time);
      }
      if (hasButton) timer.restart();
    }
    const onEnd = (outcome?: unknown) => {
      setReady(true);
      setUnsent(outcome === DispatchSaveResult.Error);
    };
    const answer = page.toSave();
    const answered = Object.entries(values).filter(([name]) => !isMeasured(layout, name));
    const run = (key: string, behavior: Behavior) =>
      isDone ||
      answer.run(key, {
        behavior: {
          files: filesIn(layout, values),
          ...behavior,
          address: page.addresses.get(behavior.params?.tracker),
        },
        values,
        answers: answered,
        onEnd,
      });
    const place = cellsOf(layout).indexOf(cell);
    for (const [index, behavior] of behaviors.entries()) run(`${place} ${index}`, behavior);
    // An entry that couldn't be sent stays in the outbox, so nobody has to wait for it here.
    if (save) run(`${place} save`, { behavior: "dispatch", params: { tracker: save.tracker } });
    if (isSaving(cell)) {
      page.finish({ isFinal: hasButton && !path, others: namesOfOthers(cell, layout, page.state.shared) });
    }
    setSaved({ page, day: todayHere() });
  });
  // A wizard keeps a step that was left half typed: there it is worked out anew for whoever comes back.
  const isShown = !path || cellsOf({ pages: path.slice(-1) }).includes(cell);
  const acts = save !== undefined || behaviors.length > 0;
  const isFirst = !path || path.length === 1;
  // A form is open again after the phone threw the page away: what it did as it appeared is done.
  const told = `done ${JSON.stringify([cell, context])}`;
  // The page's values are worked out and saved once, however often React runs the effect.
  useEffect(() => {
    if (acts && isFirst && !hasButton) page.actsAtOnce = true;
    if (!isShown) hasRun.current = false;
    if (hasRun.current || hasButton || !isShown) return;
    hasRun.current = true;
    compute(placeBefore<boolean>(told));
  }, [compute, hasButton, isShown, page, acts, isFirst, told]);
  // After that: while somebody looks elsewhere, it is told as it stands now.
  useEffect(() => tellPlace(told, () => hasRun.current), [told]);

  if (!hasButton && (!options.visual || options.visual === "none")) return null;
  return (
    <Box
      ref={place}
      sx={{
        display: "flex",
        alignItems: "center",
        justifyContent: alignments[String(options.alignment)] ?? "center",
        gap: 1.5,
        minHeight: 50,
      }}
    >
      {hasButton && (
        <Button variant="contained" onClick={whenSettled(() => isUnsaved && compute())}>
          <FormattedMessage id="button.save" defaultMessage="Save" />
        </Button>
      )}
      {!isReady && !isUnsaved && <CircularProgress size={28} />}
      {/* Elsewhere the button to close tells that it is done; a page that is no dialog has none. */}
      {isReady && !isUnsaved && (hasButton || !callback) && isSaving(cell) && (
        <span role="status">
          {isUnsent ? (
            <FormattedMessage
              id="dispatch.sent-later"
              defaultMessage="Not sent yet. It goes out by itself as soon as possible."
            />
          ) : (
            <>
              <FaIcon icon="far fa-check" /> <FormattedMessage id="marker.logged" defaultMessage="Logged" />
            </>
          )}
        </span>
      )}
      {isReady && !isUnsaved && callback && (
        <Button variant="outlined" onClick={close}>
          {options.button ? (
            String(options.button)
          ) : (
            <FormattedMessage id="button.close" defaultMessage="Close" />
          )}
        </Button>
      )}
    </Box>
  );
}
