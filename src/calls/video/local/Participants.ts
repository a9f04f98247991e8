/*
 * Keeps what the members of a call publish and reports changes as events. For the others, notes
 * say which publications exist while the media arrives separately; the two meet by sid, and a
 * track is subscribed once both are there. For the member's own side, publishing wraps a track in
 * a one-track stream whose id becomes the sid, and the notes getter lists the result in the form
 * that receiveNotes takes.
 */
import type {
  LocalParticipant,
  LocalTrack,
  Participant,
  PublishOptions,
  TrackPublication,
} from "../service/VideoService";
import { Emitter } from "./Emitter";
import type { Peer, PublicationNote } from "./signals";
import { OwnTrack, Publication, RemoteTrack } from "./Tracks";

const bestQuality = 5;

abstract class RoomParticipant<P extends TrackPublication> extends Emitter implements Participant {
  readonly tracks = new Map<string, P>();
  networkQualityLevel: number | null = bestQuality;

  constructor(
    readonly sid: string,
    readonly identity: string,
  ) {
    super();
  }

  /** A line is there or it is not: the local platform measures no more. */
  setConnected(isConnected: boolean): void {
    this.networkQualityLevel = isConnected ? bestQuality : 0;
    this.emit("networkQualityLevelChanged", this.networkQualityLevel);
    this.emit(isConnected ? "reconnected" : "reconnecting", this);
  }
}

export class RemoteParticipant extends RoomParticipant<Publication<RemoteTrack>> {
  /** Tracks and the notes about them arrive in any order. */
  private readonly arrived = new Map<string, MediaStreamTrack>();

  constructor(
    { sid, identity }: Peer,
    private readonly onNews: (event: string, publication: TrackPublication) => void,
  ) {
    super(sid, identity);
  }

  receiveTrack(sid: string, track: MediaStreamTrack): void {
    // Kept even without a publication, so that notes that come later can still find the media.
    this.arrived.set(sid, track);
    const publication = this.tracks.get(sid);
    if (publication) this.subscribe(publication, true);
  }

  receiveNotes(notes: readonly PublicationNote[]): void {
    const current = new Set(notes.map(({ sid }) => sid));
    // The notes are the full list, not a change to it: whatever they leave out is gone, and an
    // empty list removes everything.
    for (const [sid, publication] of this.tracks) {
      if (current.has(sid)) continue;
      this.tracks.delete(sid);
      this.arrived.delete(sid);
      const { track } = publication;
      // Cleared before the events, so listeners find no track on the publication; the earlier one
      // travels in the event instead.
      publication.track = null;
      publication.emit("unsubscribed", track);
      this.tell("trackUnpublished", publication);
    }
    for (const { sid, name, kind, isEnabled } of notes) {
      const known = this.tracks.get(sid);
      const publication = known ?? new Publication<RemoteTrack>(sid, name, kind);
      if (!known) {
        this.tracks.set(sid, publication);
        this.tell("trackPublished", publication);
      }
      // Runs before setEnabled: a replacing track first takes over the earlier state, so a note
      // that turns it from true to false emits "disabled" on the new track.
      this.subscribe(publication, isEnabled);
      publication.track?.setEnabled(isEnabled);
    }
  }

  private subscribe(publication: Publication<RemoteTrack>, isEnabled: boolean): void {
    const media = this.arrived.get(publication.trackSid);
    const earlier = publication.track;
    // Notes come again while the media stays the same, which must not make a second track.
    // Different media under the same sid replaces the track.
    if (!media || earlier?.mediaStreamTrack === media) return;
    publication.track = new RemoteTrack(media, publication.trackName, earlier?.isEnabled ?? isEnabled);
    publication.emit("subscribed", publication.track);
  }

  private tell(event: string, publication: TrackPublication): void {
    this.emit(event, publication);
    this.onNews(event, publication);
  }
}

export class OwnParticipant extends RoomParticipant<Publication<LocalTrack>> implements LocalParticipant {
  /** A stream of one track: its id reaches the others with it. */
  readonly streams = new Map<string, MediaStream>();

  async publishTrack(
    given: LocalTrack | MediaStreamTrack,
    { name }: PublishOptions = {},
  ): Promise<Publication<LocalTrack>> {
    const track = given instanceof MediaStreamTrack ? new OwnTrack(given, name) : given;
    const stream = new MediaStream([track.mediaStreamTrack]);
    const publication = new Publication<LocalTrack>(stream.id, track.name, track.kind);
    publication.track = track;
    this.streams.set(stream.id, stream);
    // Both maps are filled before the event, so its listeners find the stream and the note.
    this.tracks.set(stream.id, publication);
    for (const event of ["enabled", "disabled"]) track.on(event, () => this.emit("trackChanged"));
    this.emit("trackPublished", publication);
    return publication;
  }

  unpublishTrack(track: LocalTrack | MediaStreamTrack): Publication<LocalTrack> | null {
    const media = track instanceof MediaStreamTrack ? track : track.mediaStreamTrack;
    // Compares the browser's own tracks, so a wrapper and a raw track lead to the same
    // publication.
    const publication = [...this.tracks.values()].find((each) => each.track?.mediaStreamTrack === media);
    if (!publication) return null;
    this.tracks.delete(publication.trackSid);
    this.streams.delete(publication.trackSid);
    this.emit("trackRemoved", publication);
    return publication;
  }

  get notes(): PublicationNote[] {
    return [...this.tracks.values()].map(({ trackSid, trackName, kind, track }) => ({
      sid: trackSid,
      name: trackName,
      kind,
      isEnabled: track?.isEnabled ?? false,
    }));
  }
}
