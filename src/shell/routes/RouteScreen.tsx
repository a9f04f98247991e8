import { Suspense } from "react";
import ListSkeleton from "../../ui/components/ListSkeleton";
import { useCurrentRoute } from "./CurrentRoute";
import LaterScreen from "./LaterScreen";
import type { ScreenName } from "./RouteTables";
import { screens } from "./screens";

/** The screen of the current address. It stays while only the address's parameters change. */
export default function RouteScreen() {
  const { row, params } = useCurrentRoute();
  const Screen = row?.screen && screens[row.screen as ScreenName];
  if (!Screen || !row) return null;
  if (Screen === "later") return <LaterScreen title={row.title} />;
  return (
    <Suspense key={row.path} fallback={<ListSkeleton />}>
      <Screen {...params} />
    </Suspense>
  );
}
