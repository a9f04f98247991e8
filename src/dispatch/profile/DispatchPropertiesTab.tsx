import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import { Platform } from "../../core/support/platform/Platform";
import { ofUser } from "../../people/profile/ofUser";
import type { TabContentProps } from "../../people/profile/TabContentProps";
import ScrollArea from "../../ui/layout/ScrollArea";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import TrackerValuesView from "../display/TrackerValuesView";
import { useDispatches } from "../service/useDispatches";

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
  const latest = useDispatches({ query: line.query && ofUser(line.query, userId) });
  if (!line.query) return null;
  return (
    <WhenLoaded of={latest}>
      {(dispatches) =>
        dispatches.length === 0 ? (
          <section>
            <header className="profile-entry-header">
              <strong>{line.title}</strong>
            </header>
            <p className="text-muted px-2">
              <FormattedMessage id="profile.no-entries" defaultMessage="No entries yet." />
            </p>
          </section>
        ) : (
          dispatches.map((dispatch) => (
            <section key={dispatch.id}>
              <header className="profile-entry-header">
                <strong>{line.title}</strong>
                <time dateTime={dispatch.when}>{dayjs(dispatch.when).format("ll")}</time>
              </header>
              <TrackerValuesView dispatch={dispatch} />
            </section>
          ))
        )
      }
    </WhenLoaded>
  );
}
