import {
  type Key,
  type ReactNode,
  type Ref,
  type RefObject,
  useCallback,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from "react";
import {
  type IndexLocationWithAlign,
  type StateSnapshot,
  Virtuoso,
  type VirtuosoHandle,
} from "react-virtuoso";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { scrolledByKeys } from "../keyboard/scrolledByKeys";

type LongListProps<Item> = {
  items: readonly Item[];
  renderItem: (item: Item, index: number) => ReactNode;
  /** Identity of a row; its `id` when not given. */
  itemKey?: (item: Item, index: number) => Key;
  onEndReached?: () => void;
  /** Hears whether the list stands at its very top. */
  onTopChange?: (isAtTop: boolean) => void;
  header?: ReactNode;
  footer?: ReactNode;
  /** The height that all rows have, in pixels; rows of different heights are measured one by one. */
  rowHeight?: number;
  /** A style length; the list fills its container when not given. */
  height?: string | number;
  /** Scrolls with this element instead of by itself. */
  scrollParent?: HTMLElement | null;
  /** Grows downwards when rows are put before the first one; see `firstItemIndex` of the list library. */
  firstItemIndex?: number;
  /** Begins where an earlier list with the same rows stood. */
  place?: StateSnapshot;
  /** Hears where the list stood when it leaves; nothing when that was its top. */
  onLeave?: (place?: StateSnapshot) => void;
  /** Begins so many pixels down. */
  startAt?: number;
  /** Begins with this row. */
  startRow?: IndexLocationWithAlign;
  /** Gets the element that scrolls. */
  scroller?: RefObject<HTMLElement | null>;
  label?: string;
  className?: string;
  ref?: Ref<VirtuosoHandle>;
};

const firstRows = 12;

const idOf = (item: unknown, index: number): Key => (item as { id?: Key } | null)?.id ?? index;

/** A list that draws only the rows in sight. */
export default function LongList<Item>(props: LongListProps<Item>) {
  const { items, renderItem, itemKey = idOf, onEndReached, onTopChange, header, footer } = props;
  const { height, rowHeight, scrollParent, firstItemIndex, place, startAt = 0, startRow, scroller } = props;
  const { label, className } = props;
  const list = useRef<VirtuosoHandle>(null);
  useImperativeHandle(props.ref, () => list.current!, []);
  const leave = useStableCallback(props.onLeave);
  useLayoutEffect(() => {
    const shown = list.current;
    return () => shown?.getState((left) => leave(left.scrollTop > 0 ? left : undefined));
  }, [leave]);
  // The list measures itself whenever it gets another function.
  const keepScroller = useCallback(
    (element: HTMLElement | Window | null) => {
      if (scroller) scroller.current = element as HTMLElement | null;
    },
    [scroller],
  );
  return (
    <Virtuoso
      ref={list}
      className={className}
      {...(!scrollParent && scrolledByKeys)}
      aria-label={label}
      style={{ height: scrollParent ? undefined : (height ?? "100%") }}
      data={items}
      computeItemKey={(index, item) => itemKey(item, index)}
      itemContent={(index, item) => renderItem(item, index)}
      endReached={onEndReached && (() => onEndReached())}
      atTopStateChange={onTopChange}
      restoreStateFrom={place}
      initialScrollTop={startAt}
      {...(startRow && { initialTopMostItemIndex: startRow })}
      scrollerRef={keepScroller}
      fixedItemHeight={rowHeight}
      customScrollParent={scrollParent ?? undefined}
      increaseViewportBy={400}
      // A frame later the rows would already have been seen in the wrong place.
      skipAnimationFrameInResizeObserver
      // The first rows are there at once, before the list has measured its height.
      initialItemCount={place || startAt || startRow ? undefined : Math.min(items.length, firstRows)}
      // The ring is for those who come by keyboard. A press in the list gives it the focus, too, and the dialog that it
      // opened gives it back.
      onPointerDown={({ currentTarget }) => currentTarget.toggleAttribute("data-pressed", true)}
      onKeyUp={({ key, currentTarget }) => key === "Tab" && currentTarget.removeAttribute("data-pressed")}
      {...(firstItemIndex !== undefined && { firstItemIndex })}
      context={{ header, footer }}
      components={parts}
    />
  );
}

type Context = { header?: ReactNode; footer?: ReactNode };

// Made once: new component types would mount the header afresh on every drawing.
const parts = {
  Header: ({ context }: { context?: Context }) => context?.header,
  Footer: ({ context }: { context?: Context }) => context?.footer,
};
