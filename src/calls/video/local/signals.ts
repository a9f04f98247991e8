/** What the browsers of a room and the local platform tell each other. */

export type PublicationNote = { sid: string; name: string; kind: "audio" | "video"; isEnabled: boolean };

export type Peer = {
  sid: string;
  identity: string;
  /** Counts the times that it connected. */
  line: number;
  publications: PublicationNote[];
};

/** From one browser to another. */
export type PeerSignal = {
  /** The lines of both: what was sent over earlier ones is void. */
  lines: number;
  description?: RTCSessionDescription | null;
  candidate?: RTCIceCandidate | null;
};

export type RoomNews =
  | { type: "welcome"; room: string; own: Peer; peers: Peer[] }
  | { type: "joined" | "away" | "left" | "publications"; peer: Peer }
  | { type: "signal"; from: string; signal: PeerSignal };

export type RoomRequest =
  | { type: "publications"; publications: PublicationNote[] }
  | { type: "signal"; to: string; signal: PeerSignal }
  | { type: "leave" };
