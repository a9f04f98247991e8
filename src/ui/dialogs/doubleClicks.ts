import { followLayers, openLayers } from "./openLayers";

/**
 * What takes one press of two in any case: the second would pass over something that nobody has seen, or take back the
 * first. Buttons say so by `data-one-press`; those that lead through the steps of a form need not.
 */
const takesOnePress = "[data-one-press], .MuiMobileStepper-root";

/** What somebody meant to press. Its picture can be another one afterwards. */
const controls = "button, a, label, [role]:not([role=img])";

/** The menu stays in the page when it is closed. */
const isGone = (control?: Element | null) =>
  control?.isConnected === false || Boolean(control?.closest(".MuiModal-hidden"));

// When somebody can have seen what opens is a guess. The browser only knows when all of it has come to rest: people tap
// for it a quarter of a second earlier, and its pictures fade in for longer.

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

/** A press of a mouse or a finger, and what there was when it began. */
type Press = {
  start: PointerEvent;
  control: Element | null;
  /** A select opens its list before its press ends. */
  openAtStart: Element[];
  address: string;
  /** It soon followed the one before at its place. */
  isNext: boolean;
  /** A finger's, until it clicks. */
  isTapping: boolean;
  /** Its button has gone with the screen. */
  isLeft: boolean;
  /** When people could see what it did. On an old phone that can take a second. */
  shownAt: number;
  /** The picture that it waits for. */
  picture: number;
};

const follows = (former: Press, start: PointerEvent): boolean =>
  start.timeStamp < Math.max(former.start.timeStamp + doubleTap.time, former.shownAt + reaction) &&
  Math.hypot(start.clientX - former.start.clientX, start.clientY - former.start.clientY) < doubleTap.distance;

function pressFrom(start: PointerEvent, former?: Press): Press {
  const control = (start.target as Element).closest(controls);
  return {
    start,
    control,
    openAtStart: openLayers(),
    // Pressed again, it may lead elsewhere already.
    address: former && former.control === control ? former.address : location.href,
    isNext: former !== undefined && follows(former, start),
    isTapping: start.pointerType === "touch",
    isLeft: false,
    shownAt: 0,
    picture: 0,
  };
}

/** Notes when people can see what a press did: after some pictures, and the time in which it still moves. */
function awaitPicture(press: Press, pictures = 1, time = 0): void {
  press.shownAt = Number.POSITIVE_INFINITY;
  cancelAnimationFrame(press.picture);
  press.picture = requestAnimationFrame(() => {
    if (pictures > 1) awaitPicture(press, pictures - 1, time);
    else
      setTimeout(() => {
        press.shownAt = performance.now() + time;
      });
  });
}

/**
 * Many people double-click everything, and press again where an old phone doesn't answer. The second half would close
 * the menu or dialog that the first one has opened, press what lies under the pointer there, pass over a step or a
 * record that nobody has seen, take back a choice, or hit what came in the place of the button that the first one
 * pressed.
 */
export function followDoubleClicks(): void {
  /** The last three, the latest first. */
  let presses: Press[] = [];

  const begin = (start: PointerEvent) => {
    presses = [pressFrom(start, presses[0]), ...presses.slice(0, 2)];
  };
  const holdBack = (event: MouseEvent) => {
    // Keys, screen readers and the client itself press once.
    if (event.detail === 0) return;
    if (presses[0]) awaitPicture(presses[0]);
    // A busy phone tells of the next touch before it tells of the click of this one.
    const { pointerId } = event as PointerEvent;
    const place = presses.findIndex(({ start }) => start.pointerId === pointerId);
    const [press, former] = presses.slice(Math.max(place, 0));

    const target = event.target as Element;
    const layer = openLayers().find((each) => each.contains(target));
    const isNewTo = (earlier?: Press) => layer && !earlier?.openAtStart.includes(layer);
    // Browsers count the clicks of a mouse, as its owner has set it, but those of a finger not at all, or up to three.
    const isSecond = press?.isTapping ? press.isNext && !former?.isNext : event.detail === 2;
    const cameUnderFinger = press?.isTapping && (isNewTo(press) || press.isLeft);
    if (press) press.isTapping = false;
    // Whoever goes on pressing means it.
    const isSecondHalf =
      isSecond && (isNewTo(former) || isGone(former?.control) || target.closest(takesOnePress));
    if (!cameUnderFinger && !isSecondHalf) return;
    event.preventDefault();
    event.stopPropagation();
    // A third tap can come before anybody has seen the next screen, too: it counts as the second again.
    if (press?.isLeft) press.isNext = false;
    else if (isSecondHalf && former?.isLeft) presses = presses.filter((each) => each !== press);
  };
  window.addEventListener("pointerdown", begin, { capture: true });
  window.addEventListener("click", holdBack, { capture: true });

  // What has to be fetched opens later than the next picture, and what closes fades out first.
  followLayers(() => {
    const [latest] = presses;
    if (!latest || latest.isTapping) return;
    const now = openLayers();
    const opened = now.filter((layer) => !latest.openAtStart.includes(layer));
    const slides = opened.some((layer) => layer.querySelector(".MuiDialog-paperFullScreen"));
    // What closed at once people have seen go, and press what lies below.
    const hasClosedLate =
      now.length < latest.openAtStart.length && performance.now() >= latest.start.timeStamp + closeTime;
    if (opened.length > 0) awaitPicture(latest, picturesToOpen, slides ? slideTime : 0);
    else if (hasClosedLate) awaitPicture(latest);
  });
  // Another screen comes later than the next picture, too, and takes the pressed button with it.
  new MutationObserver(() => {
    const [latest] = presses;
    if (!latest || latest.isLeft || latest.address === location.href || !isGone(latest.control)) return;
    latest.isLeft = true;
    awaitPicture(latest);
  }).observe(document.body, { childList: true, subtree: true });
}
