/*
 * Wraps a component that listens to touches so that the left mouse button drives the same
 * handlers. A press on the component starts the drag; listeners on the document then follow it
 * wherever the pointer goes, until the button is released or the window loses focus. One mutable
 * record, shared by the press handler and those listeners, holds whether the button is down, where
 * it went down and where the mouse was last. The press point outlives the release for a moment, so
 * that the click after a drag can be told from a real one.
 */
import { type ComponentType, type MouseEvent as ReactMouseEvent, useEffect, useRef } from "react";

type CarouselTouch = { pageX: number; pageY: number };

/** What a carousel reads of a touch event, also when the mouse makes one. */
export type CarouselTouchEvent = {
  type: string;
  changedTouches: ArrayLike<CarouselTouch>;
  preventDefault: () => void;
  stopPropagation: () => void;
};

export type TouchHandlers = {
  onTouchStart?: (event: CarouselTouchEvent) => void;
  onTouchMove?: (event: CarouselTouchEvent) => void;
  onTouchEnd?: (event: CarouselTouchEvent) => void;
  onTouchCancel?: (event: CarouselTouchEvent) => void;
  onMouseDown?: (event: ReactMouseEvent<HTMLElement>) => void;
};

const touchTypes: Record<string, string> = {
  mousedown: "touchstart",
  mousemove: "touchmove",
  mouseup: "touchend",
  blur: "touchcancel",
};

type Source = Pick<Event, "type" | "preventDefault" | "stopPropagation">;

const asTouch = (event: Source, { pageX, pageY }: CarouselTouch): CarouselTouchEvent => ({
  type: touchTypes[event.type] ?? event.type,
  changedTouches: [{ pageX, pageY }],
  // Wrapped in a function because the browser's method must be called on its own event.
  preventDefault: () => event.preventDefault(),
  stopPropagation: () => event.stopPropagation(),
});

/** Lets the mouse drag what listens to touches. A drag further than `clickTolerance` px is no click. */
export function withMouseAsTouch<Props extends TouchHandlers>(
  Part: ComponentType<Props>,
  options: Partial<Props> & { clickTolerance?: number } = {},
): ComponentType<Props> {
  const { clickTolerance = 5, ...fixed } = options;
  return function MouseAsTouch(props: Props) {
    // The listeners are attached once, so they reach the handlers of the latest render through
    // this ref.
    const latest = useRef(props);
    latest.current = props;
    const mouse = useRef<{ isDown: boolean; press?: CarouselTouch; lastMove?: CarouselTouch }>({
      isDown: false,
    });

    useEffect(() => {
      const state = mouse.current;
      const move = (event: MouseEvent) => {
        if (!state.isDown) return;
        state.lastMove = { pageX: event.pageX, pageY: event.pageY };
        latest.current.onTouchMove?.(asTouch(event, event));
      };
      const release = (event: MouseEvent) => {
        if (!state.isDown) return;
        state.isDown = false;
        latest.current.onTouchEnd?.(asTouch(event, event));
        // The click that follows still needs the press point.
        setTimeout(() => {
          state.press = undefined;
        });
      };
      const cancel = (event: Event) => {
        // A blur event has no position. The last move stands in for it, or the press itself if the
        // mouse has not moved.
        const point = state.lastMove ?? state.press;
        if (!state.isDown || !point) return;
        state.isDown = false;
        state.press = undefined;
        latest.current.onTouchCancel?.(asTouch(event, point));
      };
      const swallowClick = (event: MouseEvent) => {
        const { press } = state;
        // What that click presses in its turn, as a chooser of files, is at no place.
        state.press = undefined;
        // With the press at 500 and the tolerance of 5, a click at 504 passes and one at 440 is
        // stopped. Without a press point, as for a click from the keyboard, it passes too.
        if (!press || Math.hypot(event.pageX - press.pageX, event.pageY - press.pageY) <= clickTolerance)
          return;
        event.preventDefault();
        event.stopPropagation();
      };
      document.addEventListener("mousemove", move);
      document.addEventListener("mouseup", release);
      // Capturing on the document lets this run before the handlers of the cards, which would
      // otherwise have had the click already.
      document.addEventListener("click", swallowClick, true);
      window.addEventListener("blur", cancel);
      return () => {
        document.removeEventListener("mousemove", move);
        document.removeEventListener("mouseup", release);
        document.removeEventListener("click", swallowClick, true);
        window.removeEventListener("blur", cancel);
      };
    }, []);

    const press = (event: ReactMouseEvent<HTMLElement>) => {
      props.onMouseDown?.(event);
      if (event.button !== 0) return;
      // The record is changed in place: the listeners hold on to this very object and would not
      // see a new one.
      mouse.current = Object.assign(mouse.current, {
        isDown: true,
        press: { pageX: event.pageX, pageY: event.pageY },
        lastMove: undefined,
      });
      props.onTouchStart?.(asTouch(event.nativeEvent, event));
    };
    // The order matters: fixed options override the props, and the press handler comes last so
    // that neither replaces it. The caller's own onMouseDown is called from within it.
    return <Part {...props} {...(fixed as Partial<Props>)} onMouseDown={press} />;
  };
}
