import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../../core/server/AppContext";
import { GroupsByUserService } from "../../../core/server/GroupsByUserService";
import { useLatest } from "../../../core/support/useLatest";
import type { UserGroup } from "../../../people/users/UserGroup";
import ListSkeleton from "../../../ui/components/ListSkeleton";
import LoadFailed from "../../../ui/components/LoadFailed";
import RichTextView from "../../../ui/text/RichTextView";

type GroupListProps = {
  /** Handles of groups to leave out. */
  except?: readonly string[];
  /** Shown when no group is left. */
  empty?: string;
  select: (group: UserGroup) => void;
  className?: string;
};

/** The signed-in person's groups that have something to say about themselves. */
export default function GroupList({ except = [], empty, select, className }: GroupListProps) {
  const {
    data: groups,
    error,
    retry,
  } = useLatest(async (): Promise<UserGroup[]> => {
    const { data } = await GroupsByUserService.Instance.groupsByUser(AppContext.userId);
    return data?.groupsByUserId ?? [];
  }, []);
  const described = groups?.filter(
    ({ handle, description }) => description && !except.includes(handle ?? ""),
  );
  return (
    <div className={className}>
      {!described &&
        (error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" rows={3} />)}
      {described?.length === 0 && empty}
      {described?.map((group) => (
        <div key={group.id} className="group-entry">
          <h3>{group.name}</h3>
          <RichTextView text={group.description} className="text-muted" />
          <Button fullWidth variant="outlined" onClick={() => select(group)}>
            <FormattedMessage id="button.register" defaultMessage="Register" />
          </Button>
        </div>
      ))}
    </div>
  );
}
