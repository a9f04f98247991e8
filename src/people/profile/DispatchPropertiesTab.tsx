import { lazy, Suspense, useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates";
import { Platform } from "../../core/support/Platform";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import { retriable } from "../../ui/components/retriable";
import ScrollArea from "../../ui/components/ScrollArea";
import { ofUser } from "./ofUser";
import type { TabContentProps } from "./TabContentProps";
import { useAttempts } from "./useAttempts";

const DispatchSourceHOC = lazy(retriable(() => import("../../dispatch/service/DispatchSourceHOC")));
const TrackerValuesView = lazy(retriable(() => import("../../dispatch/display/TrackerValuesView")));

type Line = { title?: string; query?: string };

/** What was entered for a user's trackers, value by value. */
export default function DispatchPropertiesTab({ margin, id, options }: TabContentProps<{ lines?: Line[] }>) {
  if (!options.lines) return null;
  return (
    <ScrollArea margin={margin} className={Platform.isWeb ? "px-4" : "px-1"}>
      {options.lines.map((line, index) => (
        <DispatchPropertyLine key={index} line={line} userId={id} />
      ))}
    </ScrollArea>
  );
}

function DispatchPropertyLine({ line, userId }: { line: Line; userId: string }) {
  const [dispatches, setDispatches] = useState<Dispatch[]>();
  const { attempt, hasFailed, fail, retry } = useAttempts();
  if (!line.query) return null;
  const query = ofUser(line.query, userId);
  return (
    <Suspense>
      <DispatchSourceHOC key={attempt} query={query} id={query} onData={setDispatches} onFailure={fail} />
      {!dispatches && (hasFailed ? <LoadFailed onRetry={retry} /> : <ListSkeleton shape="line" rows={3} />)}
      {dispatches?.length === 0 && (
        <section>
          <header className="profile-entry-header">
            <strong>{line.title}</strong>
          </header>
          <p className="text-muted px-2">
            <FormattedMessage id="profile.no-entries" defaultMessage="No entries yet." />
          </p>
        </section>
      )}
      {dispatches?.map((dispatch) => (
        <section key={dispatch.id}>
          <header className="profile-entry-header">
            <strong>{line.title}</strong>
            <time dateTime={dispatch.when}>{dayjs(dispatch.when).format("ll")}</time>
          </header>
          <TrackerValuesView dispatch={dispatch} />
        </section>
      ))}
    </Suspense>
  );
}
