import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import GroupsLoader, { type ListedGroup } from "../../../people/users/GroupsLoader";
import ListSkeleton from "../../../ui/components/ListSkeleton";
import RichTextView from "../../../ui/text/RichTextView";

export type GroupListProps = {
  /** Handles of groups to leave out. */
  except?: readonly string[];
  /** Shown when no group is left. */
  empty?: string;
  select: (group: ListedGroup) => void;
  className?: string;
};

/** The signed-in person's groups that have something to say about themselves. */
export default function GroupList({ except = [], empty, select, className }: GroupListProps) {
  const [groups, setGroups] = useState<ListedGroup[]>();
  const described = groups?.filter(
    ({ handle, description }) => description && !except.includes(handle ?? ""),
  );
  return (
    <div className={className}>
      <GroupsLoader onResult={setGroups} />
      {!described && <ListSkeleton shape="line" rows={3} />}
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
