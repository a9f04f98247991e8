import { Box } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { calcMetaData, type ProgramDates } from "../../core/programs/programDays";
import { useSession } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import ViewChooser from "../../dispatch/chooser/ViewChooser";
import type { ViewChooserEntry } from "../../dispatch/chooser/ViewChooserEntry";
import { useDispatches } from "../../dispatch/service/useDispatches";
import Empty from "../../ui/loading/Empty";
import LoadFailed from "../../ui/loading/LoadFailed";
import { useProgramList } from "../services/useProgramList";
import WeeklyPhotoPanels from "./WeeklyPhotoPanels";

type CollageOptions = {
  query?: string;
  /** Handles. */
  tracker?: string;
  startTracker?: string;
  switcher?: ViewChooserEntry[];
};
type Choice = { query?: string; program?: ProgramDates };

/** The photos that a menu entry selects, laid out by the weeks of a program. */
export default function CollageScreen({ opts = "" }: { opts?: string }) {
  const options = useSession().getNavigationOptions<CollageOptions>(opts);
  return <Collage key={opts} options={options} />;
}

function Collage({ options }: { options: CollageOptions }) {
  const { query, tracker, startTracker, switcher } = options;
  const { data: programs, error, retry } = useProgramList();
  const [choice, setChoice] = useState<Choice>({ query });
  const photos = useDispatches({ query: choice.query });
  const program = choice.program ?? programs?.[0];

  const choose = (_index: number, entry: ViewChooserEntry, param?: ProgramDates) => {
    if (!entry.query) return;
    const ofProgram = entry.kind === "program" ? param : undefined;
    setChoice({
      query: ofProgram ? ProgramQueryRewriter.updateDispatchQuery(entry.query, ofProgram) : entry.query,
      program: ofProgram,
    });
  };
  if (!programs && !program && error) return <LoadFailed error={error} onRetry={retry} />;
  return (
    <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header), overflowY: "auto" }}>
      {switcher && (
        <Box sx={{ textAlign: "end" }}>
          <ViewChooser sheet ls={switcher} onSelect={choose} />
        </Box>
      )}
      {programs && !program ? (
        <Empty
          icon="images"
          title={
            <FormattedMessage
              id="programs.no-photos"
              defaultMessage="Your photos show here once you join a program"
            />
          }
        />
      ) : (
        <WeeklyPhotoPanels
          program={program}
          meta={program && calcMetaData(program)}
          photos={photos}
          tracker={tracker}
          startTracker={startTracker}
        />
      )}
    </Box>
  );
}
