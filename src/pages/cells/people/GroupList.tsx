/*
 * Loads the signed-in person's groups and offers those with a description, less the excepted ones,
 * each with a button. Pressing it only hands the group to the caller's select; what registering
 * means is up to the caller, who can also block the buttons through disabled.
 */
import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../../core/server/AppContext";
import { GroupsByUserService } from "../../../core/server/GroupsByUserService";
import { useLatest } from "../../../core/support/state/useLatest";
import type { UserGroup } from "../../../people/users/UserGroup";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import RichTextView from "../../../ui/text/RichTextView";

type GroupListProps = {
  /** Handles of groups to leave out. */
  except?: readonly string[];
  /** Shown when no group is left. */
  empty?: string;
  select: (group: UserGroup) => void;
  disabled?: boolean;
  className?: string;
};

/**
 * An answer without data counts as having no groups, so it leads to the caller's empty text.
 */
async function readOwnGroups(): Promise<readonly UserGroup[]> {
  const { data } = await GroupsByUserService.Instance.groupsByUser(AppContext.userId);
  return data?.groupsByUserId ?? [];
}

/** The signed-in person's groups that have something to say about themselves. */
export default function GroupList({ except = [], empty, select, disabled, className }: GroupListProps) {
  // Goes by handle, not by id: with except ["yoga"], the group with the handle "yoga" is left out
  // even if it has a description.
  const isOffered = ({ handle, description }: UserGroup) => description && !except.includes(handle ?? "");
  return (
    <div className={className}>
      <WhenLoaded of={useLatest(readOwnGroups, [])}>
        {(groups) => {
          const offered = groups.filter(isOffered);
          // Decided after the filter, so the empty text also appears for somebody whose groups are
          // all excepted or lack a description.
          if (offered.length === 0) return empty;
          return offered.map((group) => (
            <div key={group.id} className="group-entry">
              <h3>{group.name}</h3>
              <RichTextView text={group.description} className="text-muted" />
              <Button fullWidth variant="outlined" disabled={disabled} onClick={() => select(group)}>
                <FormattedMessage id="button.register" defaultMessage="Register" />
              </Button>
            </div>
          ));
        }}
      </WhenLoaded>
    </div>
  );
}
