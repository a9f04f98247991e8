import { flushSync } from "react-dom";
import { Store } from "../../core/support/state/Store";
import type { PageState, PageValues } from "./PageState";

/** The cells that show older data, from top to bottom. */
const waiting = new Set<CellView>();

/** Draws what is on the screen, and what is above: if that grew later, it would move what somebody reads. */
function drawReached(): void {
  for (const view of waiting) if (view.isReached()) flushSync(view.catchUp);
  if (waiting.size > 0) setTimeout(drawNext);
}

function drawNext(): void {
  const [next] = waiting;
  if (next) flushSync(next.catchUp);
  drawReached();
}

/**
 * The page as one cell knows it. New data come to the cells below the screen's edge one by one, once the others are
 * drawn: all at once, they would keep the page from answering for long.
 */
export class CellView extends Store<PageValues> {
  private element: HTMLElement | null = null;

  constructor(readonly page: PageState) {
    super(page.state);
  }

  /** The `ref` of the cell's place. */
  readonly place = (element: HTMLElement | null): void => {
    this.element = element;
  };

  readonly follow = (): (() => void) => {
    const stop = this.page.listen(this.hear);
    this.catchUp();
    return () => {
      stop();
      waiting.delete(this);
    };
  };

  isReached(): boolean {
    return !this.element || this.element.getBoundingClientRect().top < innerHeight;
  }

  readonly catchUp = (): void => {
    waiting.delete(this);
    if (this.state !== this.page.state) this.set(this.page.state);
  };

  private readonly hear = (): void => {
    const [next, before] = [this.page.state, this.state];
    // What is entered concerns all cells at once.
    if (next.data === before.data || next.shared !== before.shared || next.begunFor !== before.begunFor) {
      this.catchUp();
      return;
    }
    if (waiting.size === 0) queueMicrotask(drawReached);
    waiting.add(this);
  };
}

/** Paper has no edge to wait at. */
window.addEventListener("beforeprint", () => {
  for (const view of waiting) flushSync(view.catchUp);
});
