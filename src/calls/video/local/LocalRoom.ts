import { Log } from "../../../core/support/Log";
import type { Participant, TrackPublication, VideoRoom } from "../service/VideoService";
import { Emitter } from "./Emitter";
import { OwnParticipant, RemoteParticipant } from "./Participants";
import { PeerLink } from "./PeerLink";
import type { Peer, RoomNews, RoomRequest } from "./signals";

const retryDelay = 1000;
const longestAbsence = 30_000;
const speakerInterval = 500;
const speaking = 0.03;

/** A meeting in which each browser sends to each other one. The local platform only passes on what they say. */
export class LocalRoom extends Emitter implements VideoRoom {
  state = "connecting";
  name = "";
  dominantSpeaker: Participant | null = null;
  readonly participants = new Map<string, RemoteParticipant>();
  localParticipant!: OwnParticipant;
  private readonly links = new Map<string, PeerLink>();
  private socket?: WebSocket;
  private line = 0;
  private awaySince?: number;
  private timer?: ReturnType<typeof setTimeout>;
  private readonly speakerTimer = setInterval(() => this.findSpeaker(), speakerInterval);
  private readonly handleOffline = () => this.handleLoss();

  private constructor(private readonly address: string) {
    super();
    window.addEventListener("offline", this.handleOffline);
  }

  static connect(address: string): Promise<LocalRoom> {
    const room = new LocalRoom(address);
    return new Promise((resolve, reject) => {
      room.once("welcome", () => resolve(room));
      room.once("disconnected", (_, failure) => reject(failure));
      room.open();
    });
  }

  get sid(): string {
    return this.localParticipant.sid;
  }

  disconnect(): this {
    this.request({ type: "leave" });
    this.end();
    return this;
  }

  private open(): void {
    const sid = this.localParticipant ? `&sid=${this.sid}` : "";
    const socket = new WebSocket(this.address + sid);
    this.socket = socket;
    socket.onmessage = ({ data }) => socket === this.socket && this.receive(JSON.parse(data));
    socket.onclose = () => socket === this.socket && this.handleLoss();
  }

  private handleLoss(): void {
    const socket = this.socket;
    this.socket = undefined;
    socket?.close();
    if (this.state === "disconnected") return;
    this.awaySince ??= Date.now();
    if (this.state === "connecting" || Date.now() - this.awaySince > longestAbsence) {
      this.end(new Error("Unable to connect to the room"));
      return;
    }
    if (this.state === "connected") {
      this.state = "reconnecting";
      this.localParticipant.setConnected(false);
      this.emit("reconnecting");
    }
    clearTimeout(this.timer);
    this.timer = setTimeout(() => (navigator.onLine ? this.open() : this.handleLoss()), retryDelay);
  }

  private receive(news: RoomNews): void {
    if (news.type === "welcome") {
      this.handleWelcome(news.room, news.own, news.peers);
      return;
    }
    if (news.type === "signal") {
      void this.links.get(news.from)?.receive(news.signal);
      return;
    }
    const { type, peer } = news;
    if (type === "joined") this.link(peer, false);
    if (type === "left") this.drop(peer.sid);
    if (type === "away") this.participants.get(peer.sid)?.setConnected(false);
    if (type === "publications") this.participants.get(peer.sid)?.receiveNotes(peer.publications);
  }

  private handleWelcome(name: string, own: Peer, peers: Peer[]): void {
    const isFirst = this.state === "connecting";
    this.name = name;
    this.line = own.line;
    this.awaySince = undefined;
    this.state = "connected";
    if (isFirst) this.localParticipant = this.createOwnParticipant(own);
    const present = new Set(peers.map(({ sid }) => sid));
    for (const sid of this.participants.keys()) if (!present.has(sid)) this.drop(sid);
    for (const peer of peers) this.link(peer, true);
    this.tellPublications();
    if (isFirst) {
      this.emit("welcome");
      return;
    }
    this.localParticipant.setConnected(true);
    this.emit("reconnected");
  }

  private createOwnParticipant({ sid, identity }: Peer): OwnParticipant {
    const participant = new OwnParticipant(sid, identity);
    participant.on("trackPublished", ({ trackSid }: TrackPublication) => {
      // The others learn first what it is that arrives.
      this.tellPublications();
      for (const link of this.links.values()) link.add(trackSid, participant.streams.get(trackSid)!);
    });
    participant.on("trackRemoved", ({ trackSid }: TrackPublication) => {
      this.tellPublications();
      for (const link of this.links.values()) link.remove(trackSid);
    });
    participant.on("trackChanged", () => this.tellPublications());
    return participant;
  }

  /** Somebody new, or somebody whose line is back: both get a new connection. */
  private link(peer: Peer, isCaller: boolean): void {
    const known = this.participants.get(peer.sid);
    const participant =
      known ??
      new RemoteParticipant(peer, (event, publication) => this.emit(event, publication, participant));
    this.links.get(peer.sid)?.close();
    const link = new PeerLink({
      isCaller,
      lines: this.line + peer.line,
      send: (signal) => this.request({ type: "signal", to: peer.sid, signal }),
      onTrack: (sid, track) => participant.receiveTrack(sid, track),
    });
    this.links.set(peer.sid, link);
    for (const [sid, stream] of this.localParticipant.streams) link.add(sid, stream);
    participant.receiveNotes(peer.publications);
    if (known) {
      known.setConnected(true);
      return;
    }
    this.participants.set(peer.sid, participant);
    this.emit("participantConnected", participant);
  }

  private drop(sid: string): void {
    this.links.get(sid)?.close();
    this.links.delete(sid);
    const participant = this.participants.get(sid);
    if (!participant) return;
    this.participants.delete(sid);
    participant.receiveNotes([]);
    this.emit("participantDisconnected", participant);
  }

  private tellPublications(): void {
    this.request({ type: "publications", publications: this.localParticipant.notes });
  }

  /** What is said without a line is void: the connections begin anew when it is back. */
  private request(request: RoomRequest): void {
    if (this.socket?.readyState === WebSocket.OPEN) this.socket.send(JSON.stringify(request));
  }

  /** Whoever speaks stays the speaker until they pause. */
  private findSpeaker(): void {
    const levels = [...this.links].map(([sid, link]) => ({ sid, loudness: link.loudness }));
    const [loudest] = levels.sort((one, other) => other.loudness - one.loudness);
    const current = levels.find(({ sid }) => sid === this.dominantSpeaker?.sid);
    if (!loudest || loudest.loudness < speaking || (current?.loudness ?? 0) >= speaking) return;
    const speaker = this.participants.get(loudest.sid);
    if (!speaker || speaker === this.dominantSpeaker) return;
    this.dominantSpeaker = speaker;
    this.emit("dominantSpeakerChanged", speaker);
  }

  private end(failure?: Error): void {
    if (this.state === "disconnected") return;
    this.state = "disconnected";
    clearTimeout(this.timer);
    clearInterval(this.speakerTimer);
    window.removeEventListener("offline", this.handleOffline);
    for (const link of this.links.values()) link.close();
    this.links.clear();
    this.socket?.close();
    this.socket = undefined;
    if (failure) Log.error(`Video: ${Log.text(failure)}`);
    this.emit("disconnected", this, failure);
  }
}
