import { useLatest } from "../../core/support/state/useLatest";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import EntityScreen from "../frame/EntityScreen";
import SingleRecordScreen from "../frame/SingleRecordScreen";
import type { AdminMenuEntry } from "./ConsoleMenu";

/** The page of a menu entry, whose code loads with the first visit. */
export default function ConsolePage({ entry }: { entry: AdminMenuEntry }) {
  const { Screen, page, target } = entry;
  const described = useLatest(async () => (await page?.())?.default, [page]);
  if (Screen) return <Screen />;
  return (
    <WhenLoaded of={described}>
      {(data) => {
        if (!data) return null;
        const Described = data.single ? SingleRecordScreen : EntityScreen;
        return <Described page={data} target={target} />;
      }}
    </WhenLoaded>
  );
}
