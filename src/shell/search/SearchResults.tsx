import type { RefObject } from "react";
import ChannelSearchResults from "./ChannelSearchResults";
import UserSearchResults from "./UserSearchResults";

/** A single letter finds too much to be of use. */
const shortestFilter = 2;

type SearchResultsProps = { filter?: string; hasFound: RefObject<boolean> };

export default function SearchResults({ filter = "", hasFound }: SearchResultsProps) {
  if (filter.length < shortestFilter) return null;
  return (
    <>
      <ChannelSearchResults filter={filter} />
      <UserSearchResults filter={filter} hasFound={hasFound} />
    </>
  );
}
