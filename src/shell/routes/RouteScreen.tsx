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
  const { key, pathname } = useLocation();
  const Screen = row?.screen && screenSlot.value[row.screen];
  if (!Screen || !row) return null;
  // Places in the menu change, so a screen finds its entry by the whole address. Pages of a wiki hand on the place alone.
  const isOfMenu = params.opts && /\/[ps]\d+$/.test(pathname) && row.menu !== "wiki";
  return (
    <PartBoundary key={row.path} of={key} action={<HomeButton />}>
      <Suspense fallback={<ListSkeleton />}>
        <Screen {...params} opts={isOfMenu ? pathname : params.opts} />
      </Suspense>
    </PartBoundary>
  );
}
