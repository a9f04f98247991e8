import { Box } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { readProgramPlan } from "../../core/programs/readProgramPlan";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { Util } from "../../core/support/Util";
import { useLatest } from "../../core/support/useLatest";
import FaIcon from "../../ui/components/FaIcon";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import { ProgramService } from "../services/ProgramService";
import { loadPrograms } from "../services/useProgramList";
import ProgramCardsCarousel from "./ProgramCardsCarousel";

/** The web's address has a name before the kind's id, which some links leave out. */
export default function ProgramCardsScreen({ id, name }: { id?: string; name?: string }) {
  const kindId = id ?? (Util.uuidRegex.test(name ?? "") ? name : undefined);
  if (!kindId) return null;
  return (
    <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header, 30) }}>
      <ProgramCardsLoader key={kindId} id={kindId} />
    </Box>
  );
}

async function loadCards(id: string) {
  const [programs, kinds] = await Promise.all([loadPrograms(), ProgramService.Instance.programKind(id)]);
  const series = kinds.map((kind) => ({
    ...kind,
    jsonBase: readProgramPlan(kind.document, `The plan of series ${kind.id}`),
  }));
  return { programs, series };
}

function ProgramCardsLoader({ id }: { id: string }) {
  const { data, error, loading, retry } = useLatest(() => loadCards(id), [id]);
  if (data) return <ProgramCardsCarousel programs={data.programs} default={data.series} />;
  if (!error || loading) return <LoadingSpinner sending circle size={50} />;
  return (
    <button type="button" className="plain-button empty-state" style={{ width: "100%" }} onClick={retry}>
      <FaIcon icon="far fa-wifi-slash" className="empty-state-icon" />
      <FormattedMessage id="system.offline" defaultMessage="You're currently offline, click to retry" />
    </button>
  );
}
