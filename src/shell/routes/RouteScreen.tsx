import { Suspense } from "react";
import { useLocation } from "react-router";
import ListSkeleton from "../../ui/components/ListSkeleton";
import PartBoundary from "../../ui/components/PartBoundary";
import { useCurrentRoute } from "./CurrentRoute";
import HomeButton from "./HomeButton";
import LaterScreen from "./LaterScreen";
import { screenSlot } from "./screenSlot";

/** The screen of the current address. It stays while only the address's parameters change. */
export default function RouteScreen() {
  const { row, params } = useCurrentRoute();
  const { key } = useLocation();
  const Screen = row?.screen && screenSlot.value[row.screen];
  if (!Screen || !row) return null;
  if (Screen === "later") return <LaterScreen title={row.title} />;
  return (
    <PartBoundary key={row.path} name={row.title} of={key} action={<HomeButton />}>
      <Suspense fallback={<ListSkeleton />}>
        <Screen {...params} />
      </Suspense>
    </PartBoundary>
  );
}
