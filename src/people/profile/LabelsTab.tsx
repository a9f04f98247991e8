import { Chip } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import ScrollArea from "../../ui/layout/ScrollArea";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { loadUser } from "../users/loadUser";
import type { TabContentProps } from "./TabContentProps";

/** The labels that a user carries. */
export default function LabelsTab({ margin, id }: TabContentProps) {
  const { data, error, retry } = useLatest(() => loadUser(id), [id]);
  if (!data) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;
  const labels = data.labels ?? [];
  return (
    <ScrollArea margin={margin}>
      {labels.length === 0 && (
        <Empty
          icon="tag"
          title={<FormattedMessage id="profile.no-labels" defaultMessage="No labels yet." />}
        />
      )}
      <div className="profile-labels">
        {labels.map((label) => (
          <Chip key={label} label={label} />
        ))}
      </div>
    </ScrollArea>
  );
}
