import { useMemo, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import type { ProgramCohort } from "../../../core/entities/CohortService";
import type { ListedProgram } from "../../../core/entities/ProgramAdminService";
import { todayHere } from "../../../core/support/dates/calendarDay";
import { useLatest } from "../../../core/support/state/useLatest";
import LayoutDocumentView from "../../../pages/host/LayoutDocumentView";
import { LayoutLoader } from "../../../pages/layouts/LayoutLoader";
import { readLayout } from "../../../pages/layouts/readLayout";
import { getRemapElements } from "../../../programs/days/programPlaceholders";
import Empty from "../../../ui/loading/Empty";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import { Stopwatch } from "../../../ui/stopwatch/Stopwatch";
import { dashboardsOf } from "./dashboardsOf";

type Props = {
  program: ListedProgram;
  kind: { document?: string | null; duration?: number | null };
  /** Without one, the dashboard is about the whole program. */
  cohort?: ProgramCohort;
  /** One of the kind's dashboards. */
  dashboard?: string;
};

/** A page that was written for the trainers of a kind of program, about one program or cohort. */
export default function ProgramDashboardChart({ dashboard, ...props }: Props) {
  const pageId = dashboard && dashboardsOf(props.kind)[dashboard];
  if (!pageId) {
    return (
      <Empty
        icon="chart-line"
        title={
          <FormattedMessage
            id="programs.no-dashboard"
            defaultMessage="This kind of program has no dashboard yet"
          />
        }
      />
    );
  }
  return <DashboardPage key={`${props.program.id} ${pageId}`} pageId={pageId} {...props} />;
}

type Page = Awaited<ReturnType<LayoutLoader["page"]>>;

function DashboardPage({ pageId, ...props }: Omit<Props, "dashboard"> & { pageId: string }) {
  const page = useLatest(() => new LayoutLoader().page(pageId), [pageId]);
  return <WhenLoaded of={page}>{(loaded) => <FilledPage page={loaded} {...props} />}</WhenLoaded>;
}

/** Another cohort fills the placeholders of the same page anew. */
function FilledPage({ page, program, kind, cohort }: Omit<Props, "dashboard"> & { page: Page }) {
  const [timer] = useState(() => new Stopwatch());
  // Here it stands for the day on which the program was chosen, and for no person.
  const [$context] = useState(todayHere);
  const layout = useMemo(() => {
    const placeholders = { ...getRemapElements(program, kind, cohort), "\\$context": $context };
    return readLayout(new LayoutLoader().getFirstDocument(page, placeholders));
  }, [page, program, kind, cohort, $context]);
  const id = `${program.id}:${cohort?.id ?? "all"}`;
  const shown = useRef<HTMLDivElement>(null);
  return (
    // Whoever compares cohorts further down stays there until the figures of the next one have come.
    <div style={{ minHeight: shown.current?.offsetHeight }}>
      <div ref={shown}>
        <LayoutDocumentView key={id} id={id} layout={layout} date="today" timer={timer} />
      </div>
    </div>
  );
}
