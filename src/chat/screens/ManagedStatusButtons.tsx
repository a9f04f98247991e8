import { ToggleButton, ToggleButtonGroup } from "@mui/material";
import { type MessageDescriptor, useIntl } from "react-intl";
import { Platform } from "../../core/support/platform/Platform";
import { useStore, useStorePart } from "../../core/support/state/Store";
import FaIcon from "../../ui/icons/FaIcon";
import { ChannelService, managedStatuses } from "../channels/ChannelService";
import { channelRecords } from "../channels/channelRecords";
import { ManagedStatus, ManagedStatusIcon } from "../channels/ManagedStatus";
import { isOpenAgain } from "../channels/managedRules";

const choices: { status: ManagedStatus; icon: string; label: MessageDescriptor }[] = [
  {
    status: ManagedStatus.Pending,
    icon: ManagedStatusIcon.Pending,
    label: { id: "chat.status.pending", defaultMessage: "Pending" },
  },
  {
    status: ManagedStatus.Done,
    icon: ManagedStatusIcon.Done,
    label: { id: "chat.status.done", defaultMessage: "Done" },
  },
  {
    status: ManagedStatus.Escalate,
    icon: ManagedStatusIcon.Escalate,
    label: { id: "chat.status.escalate", defaultMessage: "Escalate" },
  },
];

/** How far the handling of a managed channel is, and the way to change it. */
export default function ManagedStatusButtons({ channelId }: { channelId: string }) {
  const { formatMessage } = useIntl();
  const { managedStatus, managedLatest, lastWrite } = useStore(channelRecords).get(channelId) ?? {};
  const isOpen = !managedStatus || isOpenAgain(managedStatus, managedLatest, lastWrite);
  const isSaving = useStorePart(managedStatuses, () => managedStatuses.since(0, [channelId])?.isChanging);

  return (
    <ToggleButtonGroup
      exclusive
      size="small"
      color="primary"
      value={isOpen ? ManagedStatus.Pending : managedStatus}
      disabled={isSaving}
      onChange={(_, chosen: string | null) =>
        chosen && ChannelService.Instance.updateManagedStatus(channelId, chosen)
      }
    >
      {choices.map(({ status, icon, label }) => (
        <ToggleButton
          key={status}
          value={status}
          aria-label={formatMessage(label)}
          sx={Platform.isWeb ? { px: 1.25, py: 0.5 } : { width: 44, height: 44 }}
        >
          {Platform.isWeb ? formatMessage(label) : <FaIcon icon={`fal fa-${icon}`} />}
        </ToggleButton>
      ))}
    </ToggleButtonGroup>
  );
}
