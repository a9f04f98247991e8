import {
  type ComponentType,
  type KeyboardEvent,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from "react";
import { say } from "../../locales/say";
import { readingSign } from "../layout/readingSign";
import type { CarouselTouchEvent, TouchHandlers } from "./withMouseAsTouch";

/** The cursor is 0 on the first card and one less for each card further; between two cards it is a fraction. */
export type CarouselHandle = {
  getCursor: () => number;
  /** Where the row is moving to by itself. */
  getHeading: () => number | undefined;
  /** Sets the cursor without a movement. */
  modAs: (cursor: number) => void;
  go: (cursor: number) => void;
};

export type CarouselState = { isDragging: boolean; isMoving: boolean };

export type RenderCard = (
  index: number,
  modIndex: number,
  cursor: number,
  carouselState: CarouselState,
) => ReactNode;

export type CarouselContainerProps = TouchHandlers & {
  cursor: number;
  carouselState: CarouselState;
  /** Cards drawn before the first one. */
  padCount: number;
  onKeyDown?: (event: KeyboardEvent<HTMLElement>) => void;
  children?: ReactNode;
};

type TouchCarouselProps<Container extends CarouselContainerProps> = {
  /** Draws the row of cards. */
  component: ComponentType<Container>;
  cardSize: number;
  cardCount: number;
  /** Cards drawn again on each side of a row that loops. */
  cardPadCount?: number;
  defaultCursor?: number;
  loop?: boolean;
  renderCard: RenderCard;
  onRest?: (index: number, modIndex: number, cursor: number, carouselState: CarouselState) => void;
  onDragStart?: () => void;
  /** Gets every change of the cursor. */
  onCursor?: (cursor: number) => void;
  /** Added to a card's index to identify it, so that cards keep their state when their owner counts them anew. */
  keyOffset?: number;
  ref?: Ref<CarouselHandle>;
} & Omit<Container, keyof CarouselContainerProps>;

const restTime = 280;
/** Pixels, as the style of the row says. */
const widestRow = 1024;
/** How far a flick carries on, in milliseconds of its speed. */
const flickTime = 160;
const resting: CarouselState = { isDragging: false, isMoving: false };

type Drag = {
  startX: number;
  startY: number;
  from: number;
  isHorizontal?: boolean;
  x: number;
  at: number;
  speed: number;
};

const now = () => performance.now();
const positiveMod = (value: number, count: number) => ((value % count) + count) % count;

/** A row of cards that follows the finger and comes to rest on a card. */
export default function TouchCarousel<Container extends CarouselContainerProps>(
  props: TouchCarouselProps<Container>,
) {
  const { component, cardSize, cardCount, cardPadCount = 2, defaultCursor = 0, loop } = props;
  const {
    renderCard,
    onRest: _onRest,
    onDragStart: _onDragStart,
    onCursor: _onCursor,
    keyOffset = 0,
    ref,
    ...passedOn
  } = props;
  const Row = component as ComponentType<CarouselContainerProps>;
  const [view, setView] = useState({ cursor: defaultCursor, state: resting });
  const latest = useRef(props);
  latest.current = props;

  // biome-ignore lint/correctness/useExhaustiveDependencies: the first card is chosen once
  const motion = useMemo(() => {
    let cursor = defaultCursor;
    let drag: Drag | undefined;
    let frame = 0;
    let heading: number | undefined;

    const show = (next: number, state: CarouselState) => {
      cursor = next;
      latest.current.onCursor?.(cursor);
      setView({ cursor, state });
    };
    const clamp = (value: number) => {
      const { loop, cardCount } = latest.current;
      return loop ? value : Math.min(0, Math.max(1 - cardCount, value));
    };
    const settle = (target: number) => {
      heading = undefined;
      const { loop, cardCount, onRest } = latest.current;
      const modIndex = positiveMod(-target, cardCount);
      const rest = loop ? -modIndex : target;
      show(rest === 0 ? 0 : rest, resting);
      onRest?.(-target || 0, modIndex, cursor, resting);
    };
    const go = (wanted: number) => {
      if (latest.current.cardCount === 0) return;
      cancelAnimationFrame(frame);
      const target = clamp(Math.round(wanted));
      heading = target;
      const from = cursor;
      const start = now();
      const isStill = matchMedia?.("(prefers-reduced-motion: reduce)").matches || from === target;
      const step = () => {
        const part = isStill ? 1 : Math.min((now() - start) / restTime, 1);
        if (part >= 1) return settle(target);
        show(from + (target - from) * (1 - (1 - part) ** 3), { isDragging: false, isMoving: true });
        frame = requestAnimationFrame(step);
      };
      step();
    };

    /** Every press of a key counts, also while the row still moves. */
    const step = (by: number) => {
      cancelAnimationFrame(frame);
      if (heading !== undefined) settle(heading);
      go(cursor + by);
    };

    const start = (event: CarouselTouchEvent) => {
      const touch = event.changedTouches[0];
      if (!touch) return;
      cancelAnimationFrame(frame);
      heading = undefined;
      drag = { startX: touch.pageX, startY: touch.pageY, from: cursor, x: touch.pageX, at: now(), speed: 0 };
    };
    const move = (event: CarouselTouchEvent) => {
      const touch = event.changedTouches[0];
      if (!drag || !touch) return;
      const aside = touch.pageX - drag.startX;
      const down = touch.pageY - drag.startY;
      if (drag.isHorizontal === undefined) {
        if (Math.hypot(aside, down) < 5) return;
        drag.isHorizontal = Math.abs(aside) > Math.abs(down);
        if (drag.isHorizontal) latest.current.onDragStart?.();
      }
      // The page scrolls with a finger that moves up or down.
      if (!drag.isHorizontal) return;
      event.preventDefault();
      const elapsed = Math.max(now() - drag.at, 1);
      drag.speed = 0.6 * ((touch.pageX - drag.x) / elapsed) + 0.4 * drag.speed;
      drag.x = touch.pageX;
      drag.at = now();
      const wanted = drag.from + (readingSign() * aside) / latest.current.cardSize;
      const inside = clamp(wanted);
      show(inside + (wanted - inside) / 2, { isDragging: true, isMoving: true });
    };
    const end = () => {
      if (!drag) return;
      const { isHorizontal, speed, at } = drag;
      drag = undefined;
      if (!isHorizontal) {
        if (!Number.isInteger(cursor)) go(cursor);
        return;
      }
      const carried = now() - at < 80 ? (readingSign() * speed * flickTime) / latest.current.cardSize : 0;
      go(cursor + carried);
    };
    return {
      handlers: { onTouchStart: start, onTouchMove: move, onTouchEnd: end, onTouchCancel: end },
      handle: {
        getCursor: () => cursor,
        getHeading: () => heading,
        modAs: (next: number) => show(next, resting),
        go,
      },
      step,
      stop: () => cancelAnimationFrame(frame),
    };
  }, []);
  useEffect(() => motion.stop, [motion]);
  useImperativeHandle(ref, () => motion.handle, [motion]);

  const pad = loop && cardCount > 0 ? cardPadCount : 0;
  const { cursor, state } = view;
  const inSight = Math.min(window.innerWidth, widestRow) / 2 / cardSize;
  return (
    <Row
      {...(passedOn as object)}
      {...motion.handlers}
      cursor={cursor}
      carouselState={state}
      padCount={pad}
      onKeyDown={(event) => {
        const step = { ArrowLeft: 1, ArrowRight: -1 }[event.key];
        // Inside a card the arrows belong to its fields.
        if (!step || event.target !== event.currentTarget) return;
        event.preventDefault();
        motion.step(readingSign() * step);
      }}
    >
      {Array.from({ length: cardCount + 2 * pad }, (_, place) => {
        const index = place - pad;
        const distance = index + cursor;
        const isAside = Math.abs(distance) > inSight;
        return (
          // biome-ignore lint/a11y/useKeyWithClickEvents: the arrow keys bring the card to the middle
          // biome-ignore lint/a11y/noStaticElementInteractions: see above
          <div
            key={index + keyOffset}
            style={{ width: cardSize }}
            onClick={isAside ? () => motion.handle.go(-index) : undefined}
          >
            {/* Where one card alone is in sight, whoever goes by ear on a phone has no other way to the next one. A card
            that is drawn again gives way to the first one once the row rests, and would take the focus with it. */}
            {isAside && Math.round(Math.abs(distance)) === 1 && index === positiveMod(index, cardCount) && (
              <button type="button" tabIndex={-1} className="visually-hidden">
                {distance > 0 ? say("date.next", "Next") : say("date.previous", "Previous")}
              </button>
            )}
            {/* The Tab key leads to the cards in sight only. It has a box of its own, and so can have the focus. */}
            <div inert={isAside} style={{ height: "100%" }}>
              {renderCard(index, positiveMod(index, cardCount), cursor, state)}
            </div>
          </div>
        );
      })}
    </Row>
  );
}
