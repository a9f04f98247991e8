import { saysEnough } from "../../core/support/texts/texts";
import ChannelSearchResults from "./ChannelSearchResults";
import UserSearchResults from "./UserSearchResults";

/** A single letter finds too much to be of use. */
const shortestFilter = 2;

export default function SearchResults({ filter = "" }: { filter?: string }) {
  if (!saysEnough(filter, shortestFilter)) return null;
  return (
    <>
      <ChannelSearchResults filter={filter} />
      <UserSearchResults filter={filter} />
    </>
  );
}
