import { useEffect, useState } from "react";
import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { AppContext } from "../../core/server/AppContext";
import { useLatest } from "../../core/support/state/useLatest";
import { changeFavorites, type FavoriteChange, favoriteSender, loadFavorites } from "./favoriteSender";

const byId = (items: readonly OutboxItem<FavoriteChange>[]) =>
  new Map(items.filter(({ orgId }) => orgId === AppContext.orgId).map((item) => [item.id, item.content]));

/** The member's favourite numbers, with the changes that the server doesn't have yet. */
export function usePhoneFavorites() {
  const { data, error, retry } = useLatest(() => loadFavorites(), []);
  // What is sent stays here: the list may have been read before.
  const [changes, setChanges] = useState(() => byId(favoriteSender.items));
  useEffect(
    () => favoriteSender.listen((item) => setChanges((known) => new Map([...known, ...byId([item])]))),
    [],
  );
  return {
    favorites: data && [...changes.values()].reduce(changeFavorites, data),
    error,
    retry,
    change: (change: FavoriteChange) => void favoriteSender.add(change),
  };
}
