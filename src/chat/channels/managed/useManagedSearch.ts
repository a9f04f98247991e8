import { useEffect, useState } from "react";
import { useStore } from "../../../core/support/state/Store";
import { useLatest } from "../../../core/support/state/useLatest";
import { saysEnough } from "../../../core/support/texts/texts";
import { channelToDisplay } from "../ChannelDisplay";
import { channelRecords } from "../channelRecords";
import { ManagedChannelService } from "../ManagedChannelService";

const pause = 500;
const shortestText = 2;

/** Searches all managed channels once somebody has stopped typing. */
export function useManagedSearch() {
  const [text, setText] = useState<string>();
  const [searched, setSearched] = useState("");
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
  const askedAt = channelRecords.now;
  const { data } = await ManagedChannelService.Instance.find(text.trim());
  const found = (data.searchManagedChannels ?? []).map(channelToDisplay);
  channelRecords.learn(askedAt, found);
  return found.map(({ channelId }) => channelId);
}
