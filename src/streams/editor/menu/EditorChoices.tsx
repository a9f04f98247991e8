import { useMemo } from "react";
import { offeredLevels } from "../../../dispatch/address/entryAddress";
import { DispatchSecurity, securityIcon } from "../../../dispatch/record/DispatchSecurity";
import { securityName } from "../../../dispatch/record/securityName";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import MenuRow from "../../../ui/menus/MenuRow";
import { useEditor } from "../EditorContext";
import { addressOf } from "../state/EditorState";
import { swimlaneChange } from "../state/operations";
import { updateSecurity } from "../state/trackerChoice";
import { offeredSwimlanes, offeredTrackers } from "./choices";
import EditorMenuSection from "./EditorMenuSection";

type ChoicesProps = { options: TrackerOptions };

/** Who may read the dispatch. */
export function EditorSecuritySection({ options }: ChoicesProps) {
  const { session, state } = useEditor();
  // Whoever reads a swimlane reads all of it: the server takes no level there, and none may be promised.
  const address = addressOf(state);
  const levels = address.state !== "ready" || address.lane ? [] : offeredLevels(options);
  const current = (address.state === "ready" && address.level) || DispatchSecurity.Org;
  return (
    <EditorMenuSection
      show={levels.length > 0}
      title={{ id: "dispatch.menu.security", defaultMessage: "Privacy" }}
    >
      {levels.map((level) => (
        <MenuRow
          key={level}
          text={securityName(level)}
          icon={securityIcon(level)}
          isCurrent={level === current}
          onClick={() => session.change(updateSecurity, level)}
        />
      ))}
    </EditorMenuSection>
  );
}

/** What kind of dispatch it is. */
export function EditorTrackerSection({ options }: ChoicesProps) {
  const { session, state } = useEditor();
  const { trackerId } = state.dispatch;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list follows the tracker, not each keystroke
  const trackers = useMemo(() => offeredTrackers(options, state.dispatch), [options, trackerId]);
  const choose = (id: string) => {
    if (id !== trackerId) session.chooseTracker(id);
    else if (options.trackerSelection !== "locked") session.chooseTracker();
  };
  return (
    <EditorMenuSection
      show={trackers.length > 0}
      title={{ id: "dispatch.menu.post", defaultMessage: "Post" }}
    >
      {trackers.map(({ id, name, displayName, icon }) => (
        <MenuRow
          key={id}
          text={displayName || name || ""}
          icon={icon ?? undefined}
          isCurrent={id === trackerId}
          onClick={() => choose(id!)}
        />
      ))}
    </EditorMenuSection>
  );
}

/** In which of the org's streams it appears. */
export function EditorSwimlaneSection({ options }: ChoicesProps) {
  const { session, state } = useEditor();
  const { trackerId } = state.dispatch;
  const address = addressOf(state);
  const swimlaneId = address.state === "ready" ? address.lane : undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: one that was chosen can be chosen again
  const swimlanes = useMemo(() => offeredSwimlanes(options, swimlaneId), [options, trackerId]);
  const choose = (id: string) => {
    if (options.swimlaneSelection === "locked") return;
    session.change(swimlaneChange, id === swimlaneId ? undefined : id);
  };
  return (
    <EditorMenuSection
      show={swimlanes.length > 0}
      title={{ id: "dispatch.menu.swimlane", defaultMessage: "Swimlanes" }}
    >
      {swimlanes.map(({ id, name, icon }) => (
        <MenuRow
          key={id}
          text={name ?? ""}
          icon={icon ?? undefined}
          isCurrent={id === swimlaneId}
          onClick={() => choose(id!)}
        />
      ))}
    </EditorMenuSection>
  );
}
