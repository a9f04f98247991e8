import { Box } from "@mui/material";
import { useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";
import { useSession } from "../../core/server/useSession";
import { filledText } from "../../core/support/documents/documentShape";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { useDispatches } from "../../dispatch/service/useDispatches";
import CardCarousel from "../../ui/carousels/CardCarousel";
import { carouselScale } from "../../ui/carousels/carouselScale";
import SwipeCarousel, { useCardSize } from "../../ui/carousels/SwipeCarousel";
import Empty from "../../ui/loading/Empty";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import { CardDialogs } from "../cards/CardDialogs";
import DispatchCard from "../cards/DispatchCard";

const mostCards = 20;
/** Milliseconds that whoever comes back waits for what is new, before they go on with what they have seen. */
const patience = 1000;

/** The dispatches that a menu entry selects, as a row of cards to swipe through. */
export default function DispatchCarouselPage({ opts = "" }: { opts?: string }) {
  const given = filledText(useSession().getNavigationOptions(opts).query, "Carousel.query");
  // An entry without a query of its own goes on with the one that is on the screen.
  const [query, setQuery] = useState(given ?? "all users, all swimlanes");
  if (given && given !== query) setQuery(given);
  return (
    <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header, 86, 38), overflow: "hidden" }}>
      <DispatchCarousel key={query} query={query} />
    </Box>
  );
}

function DispatchCarousel({ query }: { query: string }) {
  const latest = useDispatches({ query, limit: mostCards });
  // The card in the middle stays there. What somebody saw when they were here last would hide what is new.
  const [isReady, setReady] = useState(false);
  if (!isReady && !latest.loading) setReady(true);
  useEffect(() => {
    const timer = setTimeout(setReady, patience, true);
    return () => clearTimeout(timer);
  }, []);
  const shown = isReady ? latest : { ...latest, data: undefined, isComplete: false };
  return (
    <CardDialogs>
      <WhenLoaded of={shown} skeleton={<LoadingSpinner sending circle size={50} />}>
        {(dispatches) =>
          dispatches.length === 0 ? (
            <Empty
              icon="stream"
              title={<FormattedMessage id="dispatch.empty" defaultMessage="No entries" />}
            />
          ) : (
            <DispatchCards dispatches={dispatches} />
          )
        }
      </WhenLoaded>
    </CardDialogs>
  );
}

/** An endless row. Where others are written or deleted, it turns round the card in the middle, which is being read. */
function DispatchCards({ dispatches }: { dispatches: readonly Dispatch[] }) {
  const width = useCardSize();
  const newest = dispatches[0]!;
  const [middle, setMiddle] = useState({ index: 0, id: newest.id, turn: 0, newest: newest.id });
  const isNew = newest.id !== middle.newest;
  // Beside the first card, people look for what they have just written.
  const isWritten = isNew && middle.id === middle.newest && LocalDispatches.isWaiting(newest);
  const place = isWritten ? 0 : dispatches.findIndex(({ id }) => id === middle.id);
  const turn = place < 0 ? middle.turn : place - middle.index;
  const dispatchAt = (index: number) => dispatches.at((index + turn) % dispatches.length)!;
  const hold = (index: number) => setMiddle({ index, id: dispatchAt(index).id, turn, newest: newest.id });
  if (isNew || turn !== middle.turn) hold(middle.index);
  return (
    <CardCarousel
      count={dispatches.length}
      width={width}
      height="90%"
      style={{ marginTop: 16 }}
      renderCard={(index, modIndex, cursor) => (
        <DispatchCarouselCard index={index} cursor={cursor} dispatch={dispatchAt(modIndex)} />
      )}
      onSelect={hold}
    />
  );
}

type DispatchCarouselCardProps = { index: number; cursor: number; dispatch: Dispatch };

/** The card in the middle has its full size, and its neighbours on a phone are smaller. */
function DispatchCarouselCard({ index, cursor, dispatch }: DispatchCarouselCardProps) {
  const distance = Math.abs(index + cursor);
  const look = SwipeCarousel.isLarge()
    ? { width: SwipeCarousel.cardInnerTablet, height: 460 }
    : {
        width: SwipeCarousel.cardInnerMobile,
        maxHeight: "100%",
        background: Dispatch.trackerOptions(dispatch)?.cardBackground,
        transform: `scale(${carouselScale(distance)})`,
        zIndex: distance < 0.5 ? 1 : 0,
      };
  return (
    <Box
      sx={{
        position: "relative",
        overflowY: "auto",
        border: "1px solid var(--hairline)",
        borderRadius: "var(--radius)",
        bgcolor: "var(--surface)",
      }}
      style={look}
    >
      <DispatchCard dispatch={dispatch} />
    </Box>
  );
}
