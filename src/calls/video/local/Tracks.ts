/*
 * Wraps the browser's media tracks so that they can be shown in elements and report changes as
 * events. The enabled state here is a flag of its own: for a remote track setEnabled changes just
 * that flag, while an own track also switches its media. A publication holds such a track, or null
 * as long as there is none.
 */
import type { LocalTrack, MediaTrack, TrackPriority, TrackPublication } from "../service/VideoService";
import { Emitter } from "./Emitter";

class BrowserTrack extends Emitter implements MediaTrack {
  readonly kind: "audio" | "video";
  private readonly elements = new Set<HTMLMediaElement>();

  constructor(
    readonly mediaStreamTrack: MediaStreamTrack,
    readonly name: string,
    public isEnabled = true,
  ) {
    super();
    this.kind = mediaStreamTrack.kind as "audio" | "video";
  }

  attach(element: HTMLMediaElement = document.createElement(this.kind)): HTMLMediaElement {
    element.srcObject = new MediaStream([this.mediaStreamTrack]);
    element.autoplay = true;
    this.elements.add(element);
    return element;
  }

  detach(element?: HTMLMediaElement): HTMLMediaElement[] {
    // Copied because the loop empties the set. The caller gets the released elements back and can
    // take them out of the page.
    const detached = element ? [element] : [...this.elements];
    for (const each of detached) {
      each.srcObject = null;
      this.elements.delete(each);
    }
    return detached;
  }

  setEnabled(isEnabled: boolean): void {
    if (isEnabled === this.isEnabled) return;
    this.isEnabled = isEnabled;
    this.emit(isEnabled ? "enabled" : "disabled", this);
  }
}

export class RemoteTrack extends BrowserTrack {
  readonly isSwitchedOff = false;
  priority: TrackPriority | null = null;

  /** Every picture comes in full between browsers of one machine. */
  setPriority(priority: TrackPriority | null): this {
    this.priority = priority;
    return this;
  }
}

export class OwnTrack extends BrowserTrack implements LocalTrack {
  isStopped = false;

  constructor(mediaStreamTrack: MediaStreamTrack, name = mediaStreamTrack.id) {
    super(mediaStreamTrack, name);
    // The browser fires this when the source ends by itself, not after a call of stop(), so stop()
    // has to emit its own event.
    mediaStreamTrack.addEventListener("ended", () => this.stop());
  }

  enable(): void {
    // The media switches first, so listeners of "enabled" find it already running.
    this.mediaStreamTrack.enabled = true;
    this.setEnabled(true);
  }

  disable(): void {
    this.mediaStreamTrack.enabled = false;
    this.setEnabled(false);
  }

  stop(): void {
    if (this.isStopped) return;
    // Set before the event, so a listener that calls stop() again does nothing.
    this.isStopped = true;
    this.mediaStreamTrack.stop();
    this.emit("stopped", this);
  }
}

export class Publication<Track extends MediaTrack = MediaTrack> extends Emitter implements TrackPublication {
  track: Track | null = null;

  constructor(
    readonly trackSid: string,
    readonly trackName: string,
    readonly kind: "audio" | "video",
  ) {
    super();
  }
}
