import { IconButton, Stack, Typography } from "@mui/material";
import { useMemo } from "react";
import { useIntl } from "react-intl";
import { getPath } from "../../core/support/documents/paths";
import { useLatest } from "../../core/support/state/useLatest";
import { isolated } from "../../locales/isolated";
import { LayoutPage } from "../../ui/embedded";
import FaIcon from "../../ui/icons/FaIcon";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import CaptureField from "../capture/CaptureField";
import { loadTracker } from "../loadTracker";
import { beginAtText } from "./beginAtText";
import GroupPanel from "./GroupPanel";
import { groupProperties } from "./groupProperties";
import type { TrackerFormProperty } from "./TrackerFormProperty";
import { type TrackerEntryHost, useTrackerEntry } from "./useTrackerEntry";

export type TrackerFormProps = TrackerEntryHost & {
  trackerId?: string | null;
  /** Whom the entry is about, where that is somebody else. */
  about?: string;
  onTrigger?: (kind: string) => void;
  fileCount?: number;
  /** Somebody has just begun the entry. */
  autoFocus?: boolean;
};

/** Fills in an entry of a tracker. The host keeps the values and saves them. */
export default function TrackerForm(props: TrackerFormProps) {
  const { trackerId, about, onTrigger, fileCount, autoFocus, ...host } = props;
  const { formatMessage, locale } = useIntl();
  const {
    data: loaded,
    error,
    loading,
    retry,
  } = useLatest(() => (trackerId ? loadTracker(trackerId) : undefined), [trackerId], { keep: true });
  const tracker = trackerId ? loaded : undefined;
  const { entry, start, enter, closeWelcome } = useTrackerEntry(tracker, !loading && !error, host);
  const parts = useMemo(() => groupProperties(entry?.metrics ?? []), [entry?.metrics]);

  if (error) return <LoadFailed error={error} onRetry={retry} />;
  if (!entry) return loading ? <ListSkeleton shape="line" /> : null;
  const { data, schema, groupStatus, welcomeId, entryId } = entry;
  const page = { context: about ?? host.userId, date: host.dispatch?.when, scroll: false, shared: data };

  if (welcomeId) {
    return (
      <div>
        <Stack sx={{ alignItems: "flex-end" }}>
          <IconButton
            onClick={closeWelcome}
            aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
          >
            <FaIcon icon="far fa-times" />
          </IconButton>
        </Stack>
        <LayoutPage id={welcomeId} {...page} />
      </div>
    );
  }
  if (entryId) {
    const write = (key: string, value: unknown, isEntered?: boolean) =>
      (isEntered ? enter : start)(key, value);
    return <LayoutPage id={entryId} {...page} updateShared={write} />;
  }

  const field = (property: TrackerFormProperty) => (
    <CaptureField
      key={property.$api}
      api={property.$api}
      component={property}
      value={getPath(data, property.$api)}
      document={data}
      onChange={enter}
      onStart={start}
      onTrigger={onTrigger}
      fileCount={fileCount}
      userId={host.userId}
      // A draft of a new entry is one, too, but nobody has left anything out in it.
      isContinued={host.isContinued && Boolean(host.dispatch?.id)}
      isDraft={host.isContinued && !host.dispatch?.id}
    />
  );
  return (
    <Stack ref={autoFocus ? beginAtText : undefined} spacing={2.5} key={entry.tracker.id}>
      {schema.description && !loading && (
        <Typography color="textSecondary">{isolated(schema.description, locale)}</Typography>
      )}
      {parts.map((part) =>
        "group" in part ? (
          <GroupPanel
            key={`group ${part.group}`}
            name={isolated(part.group, locale)}
            isDone={groupStatus[part.group]}
          >
            {part.properties.map(field)}
          </GroupPanel>
        ) : (
          field(part.property)
        ),
      )}
    </Stack>
  );
}
