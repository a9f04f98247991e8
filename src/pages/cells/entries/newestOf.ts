import type { Dispatch } from "../../../dispatch/record/Dispatch";

/** What wasn't sent yet has no time, and is newer than all that was. */
const writtenAt = ({ when, createdAt }: Dispatch) => `${when} ${createdAt ?? "not sent"}`;

/** The entry of the latest day, and of its entries the one that was written last, in whatever order they come. */
export function newestOf(entries: readonly Dispatch[]): Dispatch | undefined {
  return entries.reduce<Dispatch | undefined>(
    (newest, entry) => (newest && writtenAt(newest) >= writtenAt(entry) ? newest : entry),
    undefined,
  );
}
