import { avatarSlot } from "../avatars/avatarSlot";

const minute = 60_000;
const waiting = new Set<ReturnType<typeof setTimeout>>();

/**
 * Renews a stored picture some time within the next hour, for about one call in four, so that long lists
 * don't ask for all their pictures at once. It goes ahead even when the avatar has left the screen.
 */
export function scheduleRefresh(userId: string): void {
  const delay = 5 * minute + Math.floor(Math.random() * (235 * minute + 1));
  if (delay >= 60 * minute) return;
  const timer = setTimeout(async () => {
    waiting.delete(timer);
    const { fetch, setCache } = avatarSlot.value;
    const picture = await fetch(userId).catch(() => undefined);
    // A failed request must not wipe out the picture at hand.
    if (picture) setCache(userId, picture);
  }, delay);
  waiting.add(timer);
}

/** For the end of a session: the next person on the device gets none of the last one's pictures. */
export function cancelRefreshes(): void {
  for (const timer of waiting) clearTimeout(timer);
  waiting.clear();
}
