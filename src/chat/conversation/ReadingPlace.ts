/** Within this distance of the end the newest message stays in view. */
const endMargin = 80;

type Place = { message: Element; top: number; scrollTop: number };

/**
 * Holds what somebody reads where it is, whatever comes, goes or changes its height around it: their place is a
 * message and its distance from the upper edge. At the newest messages, these are the place.
 *
 * The scroller must be laid out from its newest message (`column-reverse` where that is the last), so that older ones
 * move nothing when they arrive.
 */
export class ReadingPlace {
  private place?: Place;
  private height = 0;
  private readonly watch = new ResizeObserver(() => this.restore());

  constructor(
    private readonly scroller: HTMLElement,
    private readonly content: HTMLElement,
    /** Hears whether the newest messages are in view. */
    private readonly tell: (isAtEnd: boolean) => void = () => {},
  ) {
    this.watch.observe(scroller);
    this.watch.observe(content);
    scroller.addEventListener("scroll", this.follow, { passive: true });
  }

  end(): void {
    this.watch.disconnect();
    this.scroller.removeEventListener("scroll", this.follow);
  }

  toEnd(): void {
    this.keep(undefined);
    this.scroller.scrollTop = 0;
  }

  /** After every layout that changed a height, and before it is painted. */
  private restore(): void {
    const { scroller, place } = this;
    const before = this.height;
    this.height = scroller.scrollHeight - scroller.clientHeight;
    if (!place) {
      if (this.height !== before) scroller.scrollTop = 0;
      return;
    }
    if (!place.message.isConnected) {
      this.remember();
      return;
    }
    // In a wider window the messages can end before the place: there the browser went to their end, and nobody scrolled.
    const isCut = this.height < before && Math.abs(place.scrollTop) > this.height;
    const scrolled = isCut ? 0 : scroller.scrollTop - place.scrollTop;
    const shift = this.topOf(place.message) - (place.top - scrolled);
    if (Math.abs(shift) >= 0.5) scroller.scrollTop += shift;
    this.remember();
  }

  private follow = (): void => {
    // What moved since the last frame is put right before the new place is taken.
    if (this.place) this.restore();
    else this.remember();
  };

  private remember(): void {
    const { scroller } = this;
    if (Math.abs(scroller.scrollTop) < endMargin) {
      this.keep(undefined);
      return;
    }
    const message = this.firstInView();
    this.keep(message && { message, top: this.topOf(message), scrollTop: scroller.scrollTop });
  }

  private keep(place?: Place): void {
    const isChanged = Boolean(place) !== Boolean(this.place);
    this.place = place;
    if (isChanged) this.tell(!place);
  }

  private firstInView(): Element | undefined {
    const isReached = (element: Element) =>
      element.getBoundingClientRect().bottom > this.scroller.getBoundingClientRect().top;
    const block = [...this.content.children].find(isReached);
    return [...(block?.children ?? [])].find(isReached) ?? block;
  }

  private topOf(element: Element): number {
    return element.getBoundingClientRect().top - this.scroller.getBoundingClientRect().top;
  }
}
