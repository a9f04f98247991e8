import {
  type ReactNode,
  type Ref,
  useCallback,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { momentOf } from "../../core/support/dates/calendarDay";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { useTimeZone, useToday } from "../../core/support/dates/useToday";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useLatest } from "../../core/support/state/useLatest";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { useFollowedState } from "../../ui/forms/useFollowedState";
import ReadingArea from "../../ui/layout/ReadingArea";
import IncompleteNote from "../../ui/loading/IncompleteNote";
import PageSkeleton from "../../ui/loading/PageSkeleton";
import type { Stopwatch } from "../../ui/stopwatch/Stopwatch";
import type { PageFrame } from "../cells/CellProps";
import { fetchCells } from "../cells/fetchCells";
import type { LayoutDataSource, LayoutDocument, PageStyles } from "../LayoutDocument";
import type { LayoutPageProps } from "../LayoutPageProps";
import BegunAnswer from "./BegunAnswer";
import FormReaders from "./FormReaders";
import { formDraft, savedTrackers } from "./formDraft";
import { isOccupied } from "./isOccupied";
import LayoutWizard from "./LayoutWizard";
import MarkupRows from "./MarkupRows";
import { PageState } from "./PageState";
import { PageContext } from "./usePage";
import { usePageSources } from "./usePageSources";

export type ShownPage = {
  /** Whether it would take something from somebody if it began anew. */
  isInUse: () => boolean;
};

export type LayoutDocumentViewProps = Omit<LayoutPageProps, "onLoad" | "title"> & {
  layout: LayoutDocument;
  /** Runs as long as the page is shown. */
  timer?: Stopwatch;
  ref?: Ref<ShownPage>;
};

const none: readonly LayoutDataSource[] = [];
const nothing = {};

/** Draws a page from its document, asks its questions and keeps what its cells share. */
export default function LayoutDocumentView(props: LayoutDocumentViewProps) {
  const { layout, id, scroll, dispatchStore, dispatchStoreDigest, timer } = props;
  const context = props.context ?? undefined;
  const today = useToday();
  const date = useDay(props.date === "today" ? today : props.date);
  const fixedDay = date && props.date !== "today" ? machineFormat(date) : undefined;
  const begin = (former?: PageState) => {
    // A screen that gives the values keeps them, too.
    const draft = !props.shared && id ? formDraft(layout, id, context, fixedDay) : undefined;
    const { data, missing, shared = nothing } = former?.state ?? {};
    // A form that was begun has its own choices.
    const choices = draft?.answer ? nothing : draft?.choicesIn(shared);
    return new PageState({ data, missing, shared: choices ?? shared, given: props.shared, draft });
  };
  const [restarts, setRestarts] = useState(0);
  /** What is filled in for one day or person isn't another's. */
  const place = [id, context, savedTrackers(layout).length > 0 && fixedDay, restarts].join(" ");
  const [page] = useFollowedState<string, PageState>(place, (_, former) => begin(former));
  const top = useRef<HTMLDivElement>(null);
  useImperativeHandle(props.ref, () => ({ isInUse: () => page.isUnderWay || isOccupied(top.current) }), [
    page,
  ]);
  const restart = useCallback(() => setRestarts((count) => count + 1), []);
  const beginAnew = () => {
    page.draft?.drop();
    restart();
  };
  // Two windows that each kept what both show would store it twice.
  useEffect(
    () =>
      page.draft?.listen((begun) => {
        if (!begun || !page.goOn(begun)) restart();
      }),
    [page, restart],
  );
  const { data: areCellsThere } = useLatest(() => fetchCells(layout), [layout]);

  const tellHost = useStableCallback(props.updateShared);
  const report = useStableCallback(props.callback);
  const callback = props.callback && report;
  const updateShared = useCallback(
    (...change: Parameters<PageFrame["updateShared"]>) => {
      page.write(...change);
      // The page is drawn with the new value by then.
      queueMicrotask(() => tellHost(...change));
    },
    [page, tellHost],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: what else the screen gives is not in the store
  useLayoutEffect(() => {
    if (dispatchStore === null) page.setMissing("$store", {});
    else page.setData("$store", { ls: dispatchStore ?? [], e: {} });
  }, [page, dispatchStore, dispatchStoreDigest]);
  const { shared = nothing } = props;
  useLayoutEffect(() => page.follow(shared), [page, shared]);
  useEffect(() => {
    timer?.start();
    return () => timer?.stop();
  }, [timer]);

  const refresh = usePageSources(page, {
    sources: (id && layout.dataSources) || none,
    date: date ?? today,
    context,
    onData: props.onData,
  });

  const frame: PageFrame = { layout, context, date, updateShared, callback, timer };
  return (
    <PageContext value={page}>
      <IncompleteNote {...refresh} />
      {!areCellsThere && <PageSkeleton scroll={scroll} />}
      {areCellsThere && (
        <ScrollBox isOn={scroll} styles={layout.page?.styles}>
          <div ref={top} className="page-draft">
            <BegunAnswer key={place} onDiscard={beginAnew} />
            {page.draft && <FormReaders layout={layout} />}
          </div>
          {layout.pages ? (
            <div data-form style={{ display: "contents" }}>
              <LayoutWizard key={`${place} ${layout.pages.length}`} pages={layout.pages} {...frame} />
            </div>
          ) : (
            <div className="layout-page" data-form>
              <MarkupRows rows={layout.rows} {...frame} />
            </div>
          )}
        </ScrollBox>
      )}
    </PageContext>
  );
}

type ScrollBoxProps = { isOn?: boolean; styles?: PageStyles; children: ReactNode };

function ScrollBox({ isOn, styles, children }: ScrollBoxProps) {
  if (!isOn) return children;
  return (
    <div style={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header), ...styles }}>
      <ReadingArea margin="100%">{children}</ReadingArea>
    </div>
  );
}

/**
 * The day in question, as the same object until it is another day: screens often give the current time. One that comes
 * without a time has begun, as today has.
 */
function useDay(given: LayoutPageProps["date"]): Date | undefined {
  const day = given && dayjs(given).isValid() ? machineFormat(given) : undefined;
  const zone = useTimeZone();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the time of day alone is no change, another zone is one
  return useMemo(
    () => (day && given ? dayjs(given === day ? momentOf(day) : given).toDate() : undefined),
    [day, zone],
  );
}
