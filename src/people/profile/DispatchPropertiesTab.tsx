import { lazy, Suspense, useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates";
import { Platform } from "../../core/support/Platform";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import ScrollArea from "../../ui/components/ScrollArea";
import { ofUser } from "./ofUser";
import type { TabContentProps } from "./TabContentProps";

const DispatchSourceHOC = lazy(() => import("../../dispatch/service/DispatchSourceHOC"));
const TrackerValuesView = lazy(() => import("../../dispatch/display/TrackerValuesView"));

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
  if (!line.query) return null;
  const query = ofUser(line.query, userId);
  return (
    <Suspense>
      <DispatchSourceHOC query={query} id={query} onData={setDispatches} />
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
