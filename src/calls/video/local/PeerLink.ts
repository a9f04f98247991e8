/*
 * Negotiates a connection between two browsers and carries one-track streams over it. Adding or
 * removing a track makes the browser ask for negotiation, which sends an offer through the given
 * send function. The other side's signals come in through receive, which answers offers and adds
 * candidates. The flags that offer and receive share decide what happens when two offers cross.
 */
import { Log } from "../../../core/support/Log";
import type { PeerSignal } from "./signals";

type PeerLinkOptions = {
  /**
   * The newcomer makes the first offer, as browsers don't always connect after two first ones have crossed. Of later
   * ones that cross, the caller takes its own back.
   */
  isCaller: boolean;
  lines: number;
  send: (signal: PeerSignal) => void;
  /** Gets each track that arrives, with the id of the stream that names its publication. */
  onTrack: (sid: string, track: MediaStreamTrack) => void;
};

/** One browser's connection with another. */
export class PeerLink {
  private readonly connection = new RTCPeerConnection();
  private isEstablished = false;
  private isOffering = false;
  private ignoresOffer = false;
  private isTakingAnswer = false;
  private readonly senders = new Map<string, RTCRtpSender>();

  constructor(private readonly options: PeerLinkOptions) {
    const { connection } = this;
    // Also with nothing to send the newcomer has something to offer.
    if (options.isCaller) connection.createDataChannel("presence");
    // The channel above asks for negotiation in a later task, so this handler is in place in time.
    connection.onnegotiationneeded = () => this.offer();
    connection.onicecandidate = ({ candidate }) => this.send({ candidate });
    connection.onconnectionstatechange = () => {
      // The restart makes the browser ask for negotiation, so a new offer follows.
      if (connection.connectionState === "failed") connection.restartIce();
    };
    connection.ontrack = ({ track, streams }) => {
      if (streams[0]) options.onTrack(streams[0].id, track);
    };
  }

  add(sid: string, stream: MediaStream): void {
    const [track] = stream.getTracks();
    if (track) this.senders.set(sid, this.connection.addTrack(track, stream));
  }

  remove(sid: string): void {
    const sender = this.senders.get(sid);
    this.senders.delete(sid);
    if (sender) this.connection.removeTrack(sender);
  }

  /** 0 to 1. */
  get loudness(): number {
    const levels = this.connection
      .getReceivers()
      .flatMap((receiver) => receiver.getSynchronizationSources())
      .map(({ audioLevel = 0 }) => audioLevel);
    // The 0 covers having no sources yet: levels of 0.2 and 0.5 give 0.5, none at all give 0.
    return Math.max(0, ...levels);
  }

  async receive({ lines, description, candidate }: PeerSignal): Promise<void> {
    if (lines !== this.options.lines) return;
    const { connection } = this;
    try {
      if (description) {
        // While an answer is being applied the state can still read "have-local-offer", though it
        // is about to be stable, so an offer that comes then doesn't count as crossing.
        const isReady = !this.isOffering && (connection.signalingState === "stable" || this.isTakingAnswer);
        const isCrossing = description.type === "offer" && !isReady;
        this.ignoresOffer = isCrossing && !this.options.isCaller;
        if (this.ignoresOffer) return;
        this.isTakingAnswer = description.type === "answer";
        // For the caller, a crossing offer rolls its own back here. The other side has returned
        // above and drops the candidates that belong to the offer it ignored.
        await connection.setRemoteDescription(description);
        this.isTakingAnswer = false;
        this.isEstablished = true;
        if (description.type !== "offer") return;
        await connection.setLocalDescription();
        this.send({ description: connection.localDescription });
      } else if (!this.ignoresOffer) {
        await connection.addIceCandidate(candidate ?? undefined);
      }
    } catch (failure) {
      Log.error(`Video: ${Log.text(failure)}`);
    }
  }

  close(): void {
    this.connection.close();
  }

  private async offer(): Promise<void> {
    // An early request isn't lost: once the first exchange settles, the browser asks again if
    // something remains to be offered.
    if (!this.options.isCaller && !this.isEstablished) return;
    this.isOffering = true;
    try {
      await this.connection.setLocalDescription();
      this.send({ description: this.connection.localDescription });
    } catch (failure) {
      Log.error(`Video: ${Log.text(failure)}`);
    } finally {
      this.isOffering = false;
    }
  }

  private send(signal: Omit<PeerSignal, "lines">): void {
    this.options.send({ ...signal, lines: this.options.lines });
  }
}
