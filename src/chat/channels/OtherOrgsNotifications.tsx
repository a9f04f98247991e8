import { Collapse } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useAppContext } from "../../core/server/useSession";
import { useUnreadStats } from "../unread/unreadStats";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelKindView } from "./ChannelKindView";
import { ChannelListItem } from "./ChannelListRow";
import UnreadStatList from "./UnreadStatList";

/** Gathers what is unread in the person's other orgs. */
export default function OtherOrgsNotifications({ display }: { display: readonly ChannelDisplay[] }) {
  const { orgId } = useAppContext();
  const { globalList } = useUnreadStats();
  const [isOpen, setOpen] = useState(false);
  const listed = new Set(display.map(({ channelId }) => channelId));
  // Two people have one direct channel in all their orgs, and it counts in this one already.
  const others = globalList.filter(
    (entry) => entry.orgId !== orgId && !(entry.kind === ChannelKind.Direct && listed.has(entry.id!)),
  );
  const count = others.reduce((sum, entry) => sum + (entry.count ?? 0), 0);
  if (count === 0) return null;
  return (
    <>
      <ChannelListItem
        image={ChannelKindView.iconForChat("fal fa-globe")}
        name={<FormattedMessage id="chat.other-orgs" defaultMessage="Other orgs" />}
        message={<FormattedMessage id="chat.from-other-orgs" defaultMessage="Messages from other orgs" />}
        count={count}
        onClick={() => setOpen(!isOpen)}
      />
      <Collapse in={isOpen} timeout={800} unmountOnExit>
        <UnreadStatList stats={others} />
      </Collapse>
    </>
  );
}
