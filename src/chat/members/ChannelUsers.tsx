import { Button } from "@mui/material";
import { useRef } from "react";
import { FormattedMessage } from "react-intl";
import { useAppContext } from "../../core/server/useSession";
import { useLatest } from "../../core/support/state/useLatest";
import { UserService } from "../../people/users/UserService";
import UserAvatar from "../../ui/avatars/UserAvatar";
import { useBackKey } from "../../ui/dialogs/backKey";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
import { ChannelKind } from "../channels/ChannelKind";
import { ChannelUserService } from "./ChannelUserService";

type ChannelUsersProps = {
  channel: ChannelDisplay;
  back?: () => void;
  /** Lets an admin change the members all the same. */
  asAdmin: () => void;
  onEdit?: () => void;
};

/** Who is in a chat whose members others decide. */
export default function ChannelUsers({ channel, back, asAdmin, onEdit }: ChannelUsersProps) {
  const { isAdmin } = useAppContext();
  const { data, error, retry } = useLatest(
    () => ChannelUserService.Instance.members(channel.channelId),
    [channel.channelId],
  );
  const mayManage = isAdmin && channel.kind !== ChannelKind.Group;
  const place = useRef<HTMLDivElement>(null);
  useBackKey(Boolean(back), place, back);
  return (
    <>
      <div ref={place} className="members-buttons">
        {back && (
          <Button onClick={back} startIcon={<i aria-hidden className="far fa-chevron-left" />}>
            <FormattedMessage id="button-back" defaultMessage="Back" />
          </Button>
        )}
        {mayManage && (
          <>
            <Button onClick={asAdmin}>
              <FormattedMessage id="chat.manage-users" defaultMessage="Manage users" />
            </Button>
            <Button onClick={onEdit}>
              <FormattedMessage id="chat.edit-name" defaultMessage="Edit name" />
            </Button>
          </>
        )}
      </div>
      {!data && (error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton />)}
      {data?.map(({ userId, userName }) => (
        <div key={userId} className="group-line">
          <UserAvatar id={userId} size={40} profilePopup />
          <span className="text-truncate" dir="auto">
            {UserService.displayName(userName)}
          </span>
        </div>
      ))}
    </>
  );
}
