import { useLatest } from "../../core/support/useLatest";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import EntityScreen from "../frame/EntityScreen";
import type { AdminMenuEntry } from "./ConsoleMenu";

/** The page of a menu entry, whose code loads with the first visit. */
export default function ConsolePage({ entry }: { entry: AdminMenuEntry }) {
  const { Screen, page } = entry;
  const { data, error, retry } = useLatest(async () => (await page?.())?.default, [page]);
  if (Screen) return <Screen />;
  if (error) return <LoadFailed error={error} onRetry={retry} />;
  return data ? <EntityScreen page={data} target={entry.target} /> : <ListSkeleton shape="line" rows={12} />;
}
