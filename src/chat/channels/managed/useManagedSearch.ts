/*
 * Finds managed channels by their name or their owner's name, and hands the panel the text, the
 * results and the state of the search. The search itself yields ids, and the lines are looked up
 * in channelRecords at each drawing, so they follow later changes.
 */
import { useEffect, useState } from "react";
import { EntityQuery } from "../../../core/server/EntityQuery";
import { useStore } from "../../../core/support/state/Store";
import { useLatest } from "../../../core/support/state/useLatest";
import { isEastAsian, saysEnough } from "../../../core/support/texts/texts";
import { UserService } from "../../../people/users/UserService";
import { channelToDisplay } from "../ChannelDisplay";
import { isManagedLine } from "../ChannelListRow";
import { channelRecords } from "../channelRecords";
import { ManagedChannelService } from "../ManagedChannelService";

const pause = 500;
const shortestText = 2;
/**
 * Channels of further owners with a matching name are not found through them.
 */
const mostOwners = 100;

/** Searches all managed channels once somebody has stopped typing. */
export function useManagedSearch() {
  const [text, setText] = useState<string>();
  const [searched, setSearched] = useState("");
  // Each key stroke cancels the timer of the one before: with a second letter after 300 ms, the
  // search starts 800 ms after the first.
  useEffect(() => {
    const timer = setTimeout(() => setSearched(text ?? ""), pause);
    return () => clearTimeout(timer);
  }, [text]);
  const { data, loading, isComplete } = useLatest(() => find(searched), [searched], { keep: true });
  const records = useStore(channelRecords);
  const found = text ? (data ?? []).flatMap((id) => records.get(id) ?? []) : [];
  // Until somebody has stopped typing, nobody has looked.
  const isAnswered = text === searched && saysEnough(text, shortestText) && isComplete;
  return { text, setText, found, isSearching: Boolean(text) && loading, isAnswered };
}

async function find(text: string): Promise<string[]> {
  if (!saysEnough(text, shortestText)) return [];
  // Noted before the requests go out, so that the records can tell what changed while they ran.
  const askedAt = channelRecords.now;
  const [{ data }, owners] = await Promise.all([
    ManagedChannelService.Instance.find(text.trim()),
    ownersNamed(text),
  ]);
  const found = (data.searchManagedChannels ?? []).map(channelToDisplay);
  channelRecords.learn(askedAt, found);
  // Adds channels by their owner, but only those that the records already list.
  const theirs = channelRecords.list.filter(
    (line) => isManagedLine(line) && owners.includes(line.ownerId ?? ""),
  );
  // A channel found both ways appears once, and those that the server's search found come first.
  return [...new Set([...found, ...theirs].map(({ channelId }) => channelId))];
}

/**
 * The search for channels compares names as they are stored: "민지 김" isn't found by 김민지, as she is to others, nor أحمد
 * by احمد.
 */
async function ownersNamed(text: string) {
  const named = EntityQuery.test("name", "contains", text);
  // For other texts no request for people is made, and the result is that of the channel search
  // alone.
  if (!isEastAsian(text) && !named.includes(" or ")) return [];
  const { data } = await UserService.Instance.userQueryNoCache(`all users filter ${named}`, mostOwners);
  return (data.users?.entries ?? []).map(({ id }) => id);
}
