import { Suspense } from "react";
import { useLocation } from "react-router";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import PartBoundary from "../../ui/loading/PartBoundary";
import { useCurrentRoute } from "./CurrentRoute";
import HomeButton from "./HomeButton";
import { screenSlot } from "./screenSlot";

/** The screen of the current address. It stays while only the address's parameters change. */
export default function RouteScreen() {
  const { row, params } = useCurrentRoute();
  const { key } = useLocation();
  const Screen = row?.screen && screenSlot.value[row.screen];
  if (!Screen || !row) return null;
  return (
    <PartBoundary key={row.path} of={key} action={<HomeButton />}>
      <Suspense fallback={<ListSkeleton />}>
        <Screen {...params} />
      </Suspense>
    </PartBoundary>
  );
}
