import { Log } from "../../../core/support/Log";
import { Store } from "../../../core/support/state/Store";
import { primeMedia } from "../service/primeMedia";
import { RoomConnectOptions } from "../service/RoomConnectOptions";
import { cameraName, screenName } from "../service/trackNames";
import { unpublishTrack } from "../service/unpublishTrack";
import type {
  LocalTrack,
  PublishOptions,
  VideoRoom,
  VideoService,
  VideoTrackOptions,
} from "../service/VideoService";

export type RoomFailure = { name?: string; message?: string; code?: number | string };

type OwnMedia = "microphone" | "camera";

export type RoomState = {
  /** None before the first connection, and after each. */
  room?: VideoRoom;
  microphone?: LocalTrack;
  camera?: LocalTrack;
  screen?: MediaStreamTrack;
  isConnecting: boolean;
  /** What should be on and can't, so that the others don't hear or see the member. */
  missing: readonly OwnMedia[];
};

const cameraQuality = { width: 1280, height: 720, frameRate: 24 };
const screenQuality = { width: 1920, height: 1080, frameRate: 10 };
const priorities = { microphone: "standard", camera: "low" } as const;
const leavingEvents = /Mobile/.test(navigator.userAgent) ? ["beforeunload", "pagehide"] : ["beforeunload"];

/**
 * The member's camera, microphone and shared screen, and the room that they go to. Between `open` and `close` the
 * member sees themselves; after `close` nothing films or listens, whatever was still on its way.
 */
export class RoomConnection extends Store<RoomState> {
  /** Another one after each `close`. */
  private visit?: object;
  private readonly wanted = { microphone: true, camera: true };
  /** The devices that the member chose last, and those that worked last. None is the one that the system prefers. */
  private readonly chosen: Partial<Record<OwnMedia, MediaTrackConstraints>> = {};
  private readonly proven: Partial<Record<OwnMedia, MediaTrackConstraints>> = {};
  /** What is being turned on, by the visit that asked for it. */
  private readonly starting = new Map<OwnMedia, object | undefined>();
  /** The browser asks which screen to share. */
  private isChoosingScreen = false;
  private readonly leave = () => {
    this.state.room?.disconnect();
  };

  constructor(
    private readonly service: VideoService,
    private readonly onError: (failure: RoomFailure) => void,
    private readonly onDisconnect?: () => void,
  ) {
    super({ isConnecting: false, missing: [] });
  }

  open(): void {
    this.visit = {};
    this.wanted.microphone = true;
    this.wanted.camera = true;
    // Who refuses one of them takes part without it.
    void this.start("microphone").catch(logMissing);
    void this.start("camera").catch(logMissing);
  }

  close(): void {
    this.visit = undefined;
    this.leave();
    this.stopSharing();
    this.state.microphone?.stop();
    this.state.camera?.stop();
  }

  async connect(token: string): Promise<void> {
    if (this.state.isConnecting || this.state.room) return;
    const { visit } = this;
    this.merge({ isConnecting: true });
    try {
      const room = await this.service.connect(token, RoomConnectOptions);
      if (visit && visit === this.visit) this.enter(room);
      else room.disconnect();
    } catch (failure) {
      this.fail(failure);
    } finally {
      this.merge({ isConnecting: false });
    }
  }

  disconnect(): void {
    this.leave();
  }

  toggleMicrophone(): void {
    const { microphone } = this.state;
    if (!microphone) void this.start("microphone").catch((failure) => this.fail(failure));
    else if (microphone.isEnabled) microphone.disable();
    else microphone.enable();
  }

  toggleCamera(): void {
    this.setCamera(!this.state.camera);
  }

  setCamera(isOn: boolean): void {
    if (isOn) void this.start("camera").catch((failure) => this.fail(failure));
    else this.turnOff("camera");
  }

  /** Another device for the one in use; a muted microphone stays muted. */
  async switchTo(media: OwnMedia, device: MediaTrackConstraints, options?: PublishOptions): Promise<void> {
    const isMuted = media === "microphone" && this.state.microphone?.isEnabled === false;
    this.chosen[media] = device;
    this.turnOff(media);
    try {
      await this.start(media, options);
      if (isMuted) this.state.microphone?.disable();
    } catch (failure) {
      this.fail(failure);
    }
  }

  /** The camera on the other side of the phone. */
  async flipCamera(): Promise<void> {
    const facing =
      this.chosen.camera?.facingMode ?? this.state.camera?.mediaStreamTrack.getSettings().facingMode;
    const facingMode = facing === "user" ? "environment" : "user";
    await this.switchTo("camera", { facingMode }, { priority: priorities.camera });
  }

  async shareScreen(): Promise<void> {
    const { room } = this.state;
    // A double click would have the browser ask twice.
    if (!room || this.state.screen || this.isChoosingScreen) return;
    let screen: MediaStreamTrack | undefined;
    try {
      [screen] = (await this.chooseScreen()).getTracks();
      if (!screen) return;
      if (room !== this.state.room || this.state.screen) {
        screen.stop();
        return;
      }
      // The browser has a button of its own that ends it.
      screen.addEventListener("ended", () => this.stopSharing());
      this.merge({ screen });
      await room.localParticipant.publishTrack(screen, { name: screenName, priority: "low" });
      // It may have ended before the room had it.
      if (this.state.screen !== screen) unpublishTrack(room.localParticipant, screen);
    } catch (failure) {
      // What is ended on its way to the others counts as failed, too.
      if (screen && this.state.screen !== screen) return;
      this.stopSharing();
      const { name } = failure as Error;
      if (name !== "AbortError" && name !== "NotAllowedError") this.fail(failure);
    }
  }

  private async chooseScreen(): Promise<MediaStream> {
    this.isChoosingScreen = true;
    try {
      return await navigator.mediaDevices.getDisplayMedia({ audio: false, video: screenQuality });
    } finally {
      this.isChoosingScreen = false;
    }
  }

  stopSharing(): void {
    const { room, screen } = this.state;
    if (!screen) return;
    this.merge({ screen: undefined });
    if (room) unpublishTrack(room.localParticipant, screen);
    screen.stop();
  }

  private async start(
    media: OwnMedia,
    options: PublishOptions = { priority: priorities[media] },
  ): Promise<void> {
    const { visit } = this;
    this.wanted[media] = true;
    if (!visit || this.state[media] || this.starting.get(media) === visit) return;
    this.starting.set(media, visit);
    try {
      await primeMedia();
      const track = await this.captureChosen(media);
      if (visit !== this.visit || !this.wanted[media]) {
        track.stop();
        return;
      }
      track.on("stopped", () => this.drop(media, track));
      track.on("started", () => this.takeBack(media, track, options, visit));
      this.hold(media, track, options);
    } catch (failure) {
      if (visit === this.visit) this.setMissing(media, this.wanted[media]);
      throw failure;
    } finally {
      if (this.starting.get(media) === visit) this.starting.delete(media);
    }
  }

  private hold(media: OwnMedia, track: LocalTrack, options: PublishOptions): void {
    this.merge({ [media]: track });
    this.setMissing(media, false);
    if (this.state.room) void this.publish(this.state.room, track, options);
  }

  /**
   * After a phone call or another app, iPhones give back a dead microphone: the service then stops its track and starts it
   * again by itself. Nobody else could turn it off.
   */
  private takeBack(media: OwnMedia, track: LocalTrack, options: PublishOptions, visit: object): void {
    if (track.isStopped || this.state[media] === track) return;
    const isWanted = visit === this.visit && this.wanted[media];
    if (isWanted && !this.state[media] && !this.starting.has(media)) this.hold(media, track, options);
    else track.stop();
  }

  private turnOff(media: OwnMedia): void {
    this.wanted[media] = false;
    this.setMissing(media, false);
    this.state[media]?.stop();
  }

  /** The last choice counts, also while an earlier one is being opened. One that fails gives way to what worked before. */
  private async captureChosen(media: OwnMedia): Promise<LocalTrack> {
    for (;;) {
      const device = this.chosen[media];
      const isLast = () => device === this.chosen[media];
      try {
        const track = await this.capture(media, device);
        if (isLast()) {
          this.proven[media] = device;
          return track;
        }
        track.stop();
      } catch (failure) {
        if (!isLast()) continue;
        if (device === this.proven[media]) throw failure;
        this.chosen[media] = this.proven[media];
        this.fail(failure);
      }
    }
  }

  private setMissing(media: OwnMedia, isMissing: boolean): void {
    const others = this.state.missing.filter((other) => other !== media);
    this.merge({ missing: isMissing ? [...others, media] : others });
  }

  private capture(media: OwnMedia, device?: MediaTrackConstraints): Promise<LocalTrack> {
    if (media === "microphone") return this.service.createLocalAudioTrack(device);
    const options: VideoTrackOptions = { ...cameraQuality, name: `${cameraName}-${Date.now()}`, ...device };
    return this.service.createLocalVideoTrack(options);
  }

  private enter(room: VideoRoom): void {
    // What is turned off on its way to the others counts as failed, too, and so does what the end of the room cuts off.
    room.localParticipant.on("trackPublicationFailed", (failure: RoomFailure, track?: LocalTrack) => {
      if (!track?.isStopped && room.state !== "disconnected") this.fail(failure);
    });
    room.once("disconnected", (_room: VideoRoom, failure?: RoomFailure) => {
      for (const event of leavingEvents) window.removeEventListener(event, this.leave);
      this.stopSharing();
      if (failure) this.fail(failure);
      this.onDisconnect?.();
      // Whoever listens to the room hears of its end while it is still there.
      setTimeout(() => this.state.room === room && this.merge({ room: undefined }));
    });
    for (const event of leavingEvents) window.addEventListener(event, this.leave);
    this.merge({ room });
    const { microphone, camera } = this.state;
    if (microphone) void this.publish(room, microphone, { priority: priorities.microphone });
    if (camera) void this.publish(room, camera, { priority: priorities.camera });
  }

  private async publish(room: VideoRoom, track: LocalTrack, options: PublishOptions): Promise<void> {
    try {
      await room.localParticipant.publishTrack(track, options);
    } catch {
      // The participant reports it as "trackPublicationFailed".
      return;
    }
    // Turned off while it was on its way.
    if (track.isStopped) unpublishTrack(room.localParticipant, track);
  }

  /** Also when a device was unplugged: the others must not keep a dead picture. */
  private drop(media: OwnMedia, track: LocalTrack): void {
    if (this.state[media] === track) {
      this.merge({ [media]: undefined });
      if (this.visit) this.setMissing(media, this.wanted[media]);
    }
    if (this.state.room) unpublishTrack(this.state.room.localParticipant, track);
  }

  private fail(failure: unknown): void {
    if (!this.visit) return;
    const known = (failure ?? {}) as RoomFailure;
    console.error(`ERROR: ${known.message}`, failure);
    this.onError(known);
  }
}

function logMissing(failure: unknown): void {
  Log.info(`Video: without a device: ${Log.text(failure)}`);
}
