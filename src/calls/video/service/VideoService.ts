/** What the client asks of a video service, in the words of the service's own documentation. */

// biome-ignore lint/suspicious/noExplicitAny: each event brings its own
type Listener = (...details: any[]) => void;

export interface VideoEvents {
  on(event: string, listener: Listener): unknown;
  off(event: string, listener: Listener): unknown;
  once(event: string, listener: Listener): unknown;
  emit(event: string, ...details: unknown[]): boolean;
}

export type TrackPriority = "low" | "standard" | "high";

/** Somebody's sound or picture. */
export interface MediaTrack extends VideoEvents {
  readonly kind: "audio" | "video";
  readonly name: string;
  readonly isEnabled: boolean;
  /** The service leaves out a picture for which the line is too narrow. */
  readonly isSwitchedOff?: boolean;
  readonly mediaStreamTrack: MediaStreamTrack;
  attach(element?: HTMLMediaElement): HTMLMediaElement;
  detach(element?: HTMLMediaElement): HTMLMediaElement | HTMLMediaElement[];
  /** Of pictures that come from others. */
  setPriority?(priority: TrackPriority | null): unknown;
}

/** The member's own. */
export interface LocalTrack extends MediaTrack {
  readonly isStopped: boolean;
  enable(): unknown;
  disable(): unknown;
  stop(): unknown;
}

export interface TrackPublication extends VideoEvents {
  readonly trackSid: string;
  readonly trackName: string;
  readonly kind: "audio" | "video" | "data";
  /** Missing until it arrives. */
  readonly track: MediaTrack | null;
}

export interface Participant extends VideoEvents {
  readonly sid: string;
  readonly identity: string;
  readonly tracks: Map<string, TrackPublication>;
  /** 0 to 5. */
  readonly networkQualityLevel: number | null;
}

export type PublishOptions = { name?: string; priority?: TrackPriority };

export interface LocalParticipant extends Participant {
  publishTrack(track: LocalTrack | MediaStreamTrack, options?: PublishOptions): Promise<TrackPublication>;
  unpublishTrack(track: LocalTrack | MediaStreamTrack): TrackPublication | null;
}

export interface VideoRoom extends VideoEvents {
  readonly sid: string;
  readonly name: string;
  readonly state: string;
  /** All but the member. */
  readonly participants: Map<string, Participant>;
  readonly localParticipant: LocalParticipant;
  readonly dominantSpeaker: Participant | null;
  disconnect(): unknown;
}

export type VideoTrackOptions = MediaTrackConstraints & { name?: string };

export interface VideoService {
  readonly version: string;
  readonly isSupported: boolean;
  connect(token: string, options: object): Promise<VideoRoom>;
  createLocalAudioTrack(options?: MediaTrackConstraints): Promise<LocalTrack>;
  createLocalVideoTrack(options?: VideoTrackOptions): Promise<LocalTrack>;
}
