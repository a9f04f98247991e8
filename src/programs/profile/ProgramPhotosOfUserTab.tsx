import { MenuItem, TextField } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { calcMetaData } from "../../core/programs/programDays";
import { AppContext } from "../../core/server/AppContext";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { useDispatches } from "../../dispatch/service/useDispatches";
import type { TabContentProps } from "../../people/profile/TabContentProps";
import ScrollArea from "../../ui/layout/ScrollArea";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import WeeklyPhotoPanels from "../photos/WeeklyPhotoPanels";
import { type MemberProgram, useProgramList } from "../services/useProgramList";

type PhotoOptions = {
  /** Handles of the trackers whose photos are shown, and of those with which new ones are saved. */
  trackers?: string[];
  create?: string;
  startTracker?: string;
};

/** The photos that somebody took through one of their programs. */
export default function ProgramPhotosOfUserTab({ margin, id, options }: TabContentProps<PhotoOptions>) {
  const { data, error, retry } = useProgramList(id);
  const [chosenId, setChosenId] = useState<string>();
  const { formatMessage } = useIntl();
  const soon = machineFormat(dayjs().add(7, "day"));
  const programs = (data ?? [])
    .filter(({ startDate }) => startDate && startDate <= soon)
    .sort((a, b) => b.startDate!.localeCompare(a.startDate!));
  const program = programs.find((each) => each.id === chosenId) ?? programs[0];
  const photos = useDispatches({ query: program && photoQuery(program, id, options.trackers) });
  if (!data)
    return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="card" rows={2} />;
  if (!program)
    return (
      <Empty
        icon="images"
        title={<FormattedMessage id="programs.no-photos-yet" defaultMessage="No photos yet" />}
      />
    );
  const start = dayjs(program.startDate);
  return (
    <ScrollArea margin={margin}>
      <TextField
        select
        fullWidth
        size="small"
        label={formatMessage({ id: "program", defaultMessage: "Program" })}
        value={program.id}
        onChange={({ target }) => setChosenId(target.value)}
        sx={{ mt: 1 }}
      >
        {programs.map((each) => (
          <MenuItem key={each.id} value={each.id!}>
            {each.baseName}
          </MenuItem>
        ))}
      </TextField>
      <p className="text-muted">
        {start.format("MMM D")} - {start.add(program.duration ?? 0, "day").format("ll")}
      </p>
      <WeeklyPhotoPanels
        program={program}
        meta={calcMetaData(program)}
        photos={photos}
        tracker={options.create}
        startTracker={options.startTracker}
      />
    </ScrollArea>
  );
}

/** What only its writer and admins may see is asked for by those alone. */
function photoQuery({ startDate, duration }: MemberProgram, userId: string, trackers: string[] = []): string {
  const security = userId === AppContext.userId || AppContext.isAdmin ? ", all security" : "";
  const from = machineFormat(dayjs(startDate).subtract(7, "day"));
  return `given user [${userId}], given trackers [${trackers.join(",")}]${security} from ${from} to +${(duration ?? 0) + 7} days`;
}
