import { Box } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { readProgramPlan } from "../../core/programs/readProgramPlan";
import { knownFirst } from "../../core/server/knownFirst";
import { useCalendarDay } from "../../core/support/dates/useToday";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { uuidRegex } from "../../core/support/records/ids";
import { useLatest } from "../../core/support/state/useLatest";
import FaIcon from "../../ui/icons/FaIcon";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import type { SeriesKindWithPlan } from "../days/programDay";
import { ProgramService } from "../services/ProgramService";
import { useProgramList } from "../services/useProgramList";
import ProgramCardsCarousel from "./ProgramCardsCarousel";

/** The web's address has a name before the kind's id, which some links leave out. */
export default function ProgramCardsScreen({ id, name }: { id?: string; name?: string }) {
  const kindId = id ?? (uuidRegex.test(name ?? "") ? name : undefined);
  return (
    <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header, 30) }}>
      <ProgramCardsLoader key={kindId} id={kindId} />
    </Box>
  );
}

const loadSeries = (id: string, showKnown: (series: SeriesKindWithPlan[]) => void) =>
  knownFirst(async (options) => {
    const kinds = await ProgramService.Instance.programKind(id, options);
    return kinds?.map((kind) => ({
      ...kind,
      jsonBase: readProgramPlan(kind.document, `The plan of series ${kind.id}`),
    }));
  }, showKnown);

/** Without a kind for them, the days without a program are empty. */
function ProgramCardsLoader({ id }: { id?: string }) {
  const programs = useProgramList();
  // An admin goes on with a series while its days stay open.
  const today = useCalendarDay();
  const series = useLatest<SeriesKindWithPlan[]>(
    (showKnown) => (id ? loadSeries(id, showKnown) : []),
    [id, today],
    { keep: true },
  );
  if (programs.data && series.data) {
    return <ProgramCardsCarousel programs={programs.data} default={series.data} />;
  }
  if (!programs.error && !series.error) return <LoadingSpinner sending circle size={50} />;
  const retry = () => {
    programs.retry();
    series.retry();
  };
  return (
    <button type="button" className="plain-button empty-state" style={{ width: "100%" }} onClick={retry}>
      <FaIcon icon="far fa-wifi-slash" className="empty-state-icon" />
      <FormattedMessage id="system.offline" defaultMessage="You're currently offline, click to retry" />
    </button>
  );
}
