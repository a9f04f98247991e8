import { useMemo } from "react";
import { FormattedMessage } from "react-intl";
import { OrgSettings } from "../../core/server/OrgSettings";
import { useSession } from "../../core/server/useSession";
import { viewEntries } from "../../dispatch/chooser/ViewChooserEntry";
import Empty from "../../ui/components/Empty";
import WeekBoard from "./WeekBoard";

/** A week of people and swimlanes, for the views that the menu entry offers. */
export default function DispatchGrid({ opts = "" }: { opts?: string }) {
  const { queries } = useSession().getNavigationOptions(opts);
  const views = useMemo(() => viewEntries(queries, "Grid.queries") ?? [], [queries]);
  if (views.length === 0) {
    const title = <FormattedMessage id="grid.no-view" defaultMessage="No view was defined for this grid" />;
    return <Empty icon="calendar" title={title} />;
  }
  return (
    <WeekBoard
      key={opts}
      id={opts}
      views={views}
      queryOf={({ query }) => query && `${query} from $date as ${OrgSettings.weekMatch()}`}
      hasSwimlanes
    />
  );
}
