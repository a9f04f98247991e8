import { followLayers, openLayers } from "./openLayers";

/**
 * What takes one press of two: its second one would pass over something that nobody has seen, or take back the first. A
 * button says so by `data-one-press`; the steps of a form need not.
 */
const takesOnePress = "[data-one-press], .MuiMobileStepper-root";

/** What somebody meant to press. Its picture can be another one afterwards. */
const controls = "button, a, label, [role]:not([role=img])";

/** The menu stays in the page when it is closed. */
const isGone = (control?: Element | null) =>
  control?.isConnected === false || Boolean(control?.closest(".MuiModal-hidden"));

/** How near two taps follow each other, in milliseconds and pixels. */
const doubleTap = { time: 350, distance: 30 };
/** Milliseconds from a new picture until somebody can tap for what they see there. */
const reaction = 250;
/** What opens slides or fades in: its first two pictures still show nothing of it. */
const picturesToOpen = 3;
/** Milliseconds until a dialog that slides over the whole screen has all but come to rest under the finger. */
const slideTime = 150;
/** Milliseconds from a touch in which a phone that answers at once has closed something. */
const closeTime = 400;

type Press = {
  start: PointerEvent;
  /** A select opens its list before its press ends. */
  openAtStart: Element[];
  control: Element | null;
  address: string;
  /** Its button has gone with the screen. */
  isLeft: boolean;
  taps: number;
  /** When people could see what the press did. On an old phone that can take a second. */
  shownAt: number;
  /** The picture that it waits for. */
  picture: number;
};

/**
 * How many taps have followed each other at one place; none where this press is no tap. Browsers count the clicks of a
 * mouse, as its owner has set it, but those of a finger not at all, or only up to three.
 */
function countTaps(start: PointerEvent, former?: Press): number {
  if (start.pointerType !== "touch") return 0;
  const isNext =
    former &&
    start.timeStamp < Math.max(former.start.timeStamp + doubleTap.time, former.shownAt + reaction) &&
    Math.hypot(start.clientX - former.start.clientX, start.clientY - former.start.clientY) <
      doubleTap.distance;
  return isNext ? former.taps + 1 : 1;
}

/**
 * Many people double-click everything. The second half would close the menu or dialog that the first one has opened,
 * press what lies under the pointer there, pass over a step or a record that nobody has seen, take back a choice, or
 * hit what came in the place of the button that the first one pressed.
 */
export function followDoubleClicks(): void {
  let latest: Press | undefined;
  let former: Press | undefined;
  /** Which tap of several is about to click. */
  let tap = 0;

  const begin = (start: PointerEvent) => {
    former = latest;
    const control = (start.target as Element).closest(controls);
    const taps = countTaps(start, former);
    // Pressed again, it may lead elsewhere already.
    const address = former && former.control === control ? former.address : location.href;
    latest = {
      start,
      openAtStart: openLayers(),
      control,
      address,
      isLeft: false,
      taps,
      shownAt: 0,
      picture: 0,
    };
    tap = latest.taps;
  };
  const awaitPicture = (press: Press, pictures = 1, time = 0) => {
    press.shownAt = Number.POSITIVE_INFINITY;
    cancelAnimationFrame(press.picture);
    press.picture = requestAnimationFrame(() => {
      if (pictures > 1) awaitPicture(press, pictures - 1, time);
      else
        setTimeout(() => {
          press.shownAt = performance.now() + time;
        });
    });
  };
  const follow = (event: MouseEvent) => {
    // Keys, screen readers and the client itself press once.
    if (event.detail === 0) return;
    if (latest) awaitPicture(latest);
    // A busy phone tells of the next touch before it tells of the click of this one.
    const { pointerId } = event as PointerEvent;
    const isOfFormer =
      tap > 0 && pointerId !== latest?.start.pointerId && pointerId === former?.start.pointerId;
    const press = isOfFormer ? former : latest;
    const target = event.target as Element;
    const layer = openLayers().find((each) => each.contains(target));
    const isNewTo = (earlier?: Press) => layer && !earlier?.openAtStart.includes(layer);
    const count = (isOfFormer ? former?.taps : tap) || event.detail;
    const cameUnderFinger = tap > 0 && (isNewTo(press) || press?.isLeft);
    if (!isOfFormer) tap = 0;
    const isInItsPlace = isGone(former?.control);
    // Whoever goes on pressing means it.
    const isSecondHalf = count === 2 && (isNewTo(former) || isInItsPlace || target.closest(takesOnePress));
    if (!cameUnderFinger && !isSecondHalf) return;
    // A third tap can come before anybody has seen the next screen, too.
    if (isSecondHalf && former?.isLeft) latest = former;
    event.preventDefault();
    event.stopPropagation();
  };
  // What has to be fetched opens later than the next picture, and what closes fades out first.
  followLayers(() => {
    const before = latest?.openAtStart ?? [];
    const now = openLayers();
    const opened = now.filter((layer) => !before.includes(layer));
    if (!latest || tap || (opened.length === 0 && now.length === before.length)) return;
    // People have seen it go, and press what lies below.
    if (opened.length === 0 && performance.now() < latest.start.timeStamp + closeTime) return;
    const slides = opened.some((layer) => layer.querySelector(".MuiDialog-paperFullScreen"));
    awaitPicture(latest, opened.length > 0 ? picturesToOpen : 1, slides ? slideTime : 0);
  });
  // Another screen comes later than the next picture, too, and takes the pressed button with it.
  new MutationObserver(() => {
    if (!latest || latest.isLeft || latest.address === location.href || !isGone(latest.control)) return;
    latest.isLeft = true;
    awaitPicture(latest);
  }).observe(document.body, { childList: true, subtree: true });
  window.addEventListener("pointerdown", begin, { capture: true });
  window.addEventListener("click", follow, { capture: true });
}
