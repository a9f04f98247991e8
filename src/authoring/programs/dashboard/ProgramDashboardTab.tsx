import { FormattedMessage } from "react-intl";
import type { AdminTabProps } from "../../../admin/frame/AdminTabProps";
import type { ListedProgram } from "../../../core/entities/ProgramAdminService";
import { type KindWithDocument, ProgramKindService } from "../../../core/entities/ProgramKindService";
import { useLatest } from "../../../core/support/state/useLatest";
import Empty from "../../../ui/loading/Empty";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import { shownDashboard } from "./dashboardsOf";
import ProgramDashboardChart from "./ProgramDashboardChart";

/** The first dashboard of a program, for all of its people. */
export default function ProgramDashboardTab({ view }: AdminTabProps) {
  const program = view as unknown as ListedProgram;
  const { programKind } = program;
  const kinds = useLatest(async () => {
    const model = ProgramKindService.Instance;
    return programKind ? model.recordsIn<KindWithDocument>(await model.itemFetch(programKind)) : [];
  }, [programKind]);
  return (
    <WhenLoaded of={kinds}>
      {([kind]) =>
        kind ? (
          <ProgramDashboardChart program={program} kind={kind} dashboard={shownDashboard(kind)} />
        ) : (
          <Empty
            icon="chart-line"
            title={
              <FormattedMessage
                id="programs.no-kind"
                defaultMessage="Choose the kind of this program first"
              />
            }
          />
        )
      }
    </WhenLoaded>
  );
}
