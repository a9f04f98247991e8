/*
 * Decides from a managed channel's status, its last handling and its last message under which
 * filters it appears and which icon it has. The filters, the icon and the panel's clearing share
 * one comparison of times, so they agree on whether a handled channel is open again. Nothing here
 * keeps state.
 */
import { say } from "../../locales/say";
import { ManagedFilter } from "./ManagedFilter";
import { ManagedStatus, ManagedStatusIcon } from "./ManagedStatus";

type Time = string | null | undefined;

/** Whether somebody wrote after the channel was last handled. */
export function hasNewerWrite(managedLatest: Time, lastWrite: Time): boolean {
  // A missing time on either side gives false, and so do equal times: a channel counts as written
  // in since only if both are known and the message is strictly later.
  return Boolean(managedLatest && lastWrite && Date.parse(lastWrite) > Date.parse(managedLatest));
}

/** A channel in which somebody wrote since is open again, unless it was escalated. */
export function isOpenAgain(status?: string | null, managedLatest?: Time, lastWrite?: Time): boolean {
  return status !== ManagedStatus.Escalate && hasNewerWrite(managedLatest, lastWrite);
}

/** Whether a managed channel belongs to what the filter shows. */
export function filterFromStatus(
  filter: string,
  status?: string | null,
  managedLatest?: Time,
  lastWrite?: Time,
  count?: number | null,
): boolean {
  const isNewer = hasNewerWrite(managedLatest, lastWrite);
  // Done at 10:00 and written in at 11:00, a channel is active and not complete; without the later
  // message it is the other way round. Escalated ones stay under their own filter whatever is
  // written.
  switch (filter) {
    case ManagedFilter.All:
      return true;
    case ManagedFilter.Unread:
      return (count ?? 0) > 0;
    case ManagedFilter.Active:
      return !status || status === ManagedStatus.Pending || isOpenAgain(status, managedLatest, lastWrite);
    case ManagedFilter.Complete:
      return status === ManagedStatus.Done && !isNewer;
    case ManagedFilter.Archive:
      return status === ManagedStatus.Archive && !isNewer;
    case ManagedFilter.Escalate:
      return status === ManagedStatus.Escalate;
    // The filter may come from storage as any text, and an unknown one shows no channels.
    default:
      return false;
  }
}

/**
 * There is no sign for the filter that shows everything, so its icon and title are undefined.
 */
const filterSigns: Record<string, { icon: string; id: string; text: string }> = {
  [ManagedFilter.Escalate]: {
    icon: ManagedStatusIcon.Escalate,
    id: "chat.filter.escalate",
    text: "Requires follow up",
  },
  [ManagedFilter.Archive]: { icon: ManagedStatusIcon.Archive, id: "chat.filter.archive", text: "Archived" },
  [ManagedFilter.Active]: { icon: ManagedStatusIcon.Pending, id: "chat.filter.active", text: "Not handled" },
  [ManagedFilter.Complete]: { icon: ManagedStatusIcon.Done, id: "chat.filter.complete", text: "Completed" },
  [ManagedFilter.Unread]: {
    icon: ManagedStatusIcon.Unread,
    id: "chat.filter.unread",
    text: "Channels you have not read",
  },
};

export function iconFilter(filter: string): string | undefined {
  const sign = filterSigns[filter];
  return sign && `far fa-${sign.icon}`;
}

export function iconTitle(filter: string): string | undefined {
  const sign = filterSigns[filter];
  return sign && say(sign.id, sign.text);
}

/**
 * Pending is left out on purpose of the lookup below: whatever has no entry gets its icon.
 */
const statusIcons: Record<string, string> = {
  [ManagedStatus.Escalate]: ManagedStatusIcon.Escalate,
  [ManagedStatus.Archive]: ManagedStatusIcon.Archive,
  [ManagedStatus.Done]: ManagedStatusIcon.Done,
  [ManagedStatus.Unread]: ManagedStatusIcon.Unread,
};

export function iconFromStatus(status?: string | null, managedLatest?: Time, lastWrite?: Time): string {
  // An archived channel with a newer message loses its own icon and shows the pending one, just
  // like a channel without a status.
  const icon = isOpenAgain(status, managedLatest, lastWrite) ? undefined : statusIcons[status ?? ""];
  return `far fa-${icon ?? ManagedStatusIcon.Pending}`;
}
