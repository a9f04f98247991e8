import { useEffect, useState } from "react";
import { useLatest } from "../../../core/support/useLatest";
import { type ChannelDisplay, channelToDisplay } from "../ChannelDisplay";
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
  const { data, loading } = useLatest(() => find(searched), [searched], { keep: true });
  return { text, setText, found: text ? (data ?? []) : [], isSearching: Boolean(text) && loading };
}

async function find(text: string): Promise<ChannelDisplay[]> {
  if (text.length < shortestText) return [];
  const { data } = await ManagedChannelService.Instance.find(text);
  return (data.searchManagedChannels ?? []).map((channel) => channelToDisplay(channel));
}
