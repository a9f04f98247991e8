/** Video meetings: their rooms, who may enter, and what the browsers in a room tell each other. */
import { randomUUID } from "node:crypto";
import type { WebSocket } from "ws";
import type { Peer, RoomNews, RoomRequest } from "../src/calls/video/local/signals";

type Seat = Peer & { socket?: WebSocket; leaving?: NodeJS.Timeout };
type Room = {
  id: string;
  orgId: string;
  name: string;
  createdAt: string;
  /** When it was reserved for. */
  start: string | null;
  seats: Map<string, Seat>;
};

/** A line that is cut may come back. */
const longestAbsence = 30_000;

export class Meetings {
  private readonly rooms = new Map<string, Room>();
  private readonly tokens = new Map<string, { room: Room; identity: string }>();

  createRoom(orgId: string, name: string, start: string | null = null): string {
    const id = randomUUID();
    const createdAt = new Date().toISOString();
    this.rooms.set(id, { id, orgId, name, createdAt, start, seats: new Map() });
    return id;
  }

  roomsOf(orgId: string): Room[] {
    return [...this.rooms.values()].filter((room) => room.orgId === orgId);
  }

  /** None for a room that isn't there, or is another organisation's. */
  createToken(orgId: string, roomId: string, identity: string): string | null {
    const room = this.rooms.get(roomId);
    if (room?.orgId !== orgId) return null;
    const token = randomUUID();
    this.tokens.set(token, { room, identity });
    return token;
  }

  mayEnter(token: string | null): boolean {
    return this.tokens.has(token ?? "");
  }

  enter(token: string, sid: string | null, socket: WebSocket): void {
    const { room, identity } = this.tokens.get(token)!;
    const earlier = room.seats.get(sid ?? "");
    const seat: Seat =
      earlier?.identity === identity ? earlier : { sid: randomUUID(), identity, line: 0, publications: [] };
    clearTimeout(seat.leaving);
    seat.line += 1;
    seat.socket?.terminate();
    seat.socket = socket;
    room.seats.set(seat.sid, seat);
    const others = [...room.seats.values()].filter((other) => other !== seat);
    send(seat, { type: "welcome", room: room.name, own: peerOf(seat), peers: others.map(peerOf) });
    tellOthers(room, seat, { type: "joined", peer: peerOf(seat) });

    socket.on("message", (data) => {
      try {
        this.receive(room, seat, JSON.parse(String(data)));
      } catch {
        socket.terminate();
      }
    });
    socket.on("error", () => socket.terminate());
    socket.on("close", () => {
      if (seat.socket !== socket || !room.seats.has(seat.sid)) return;
      seat.socket = undefined;
      seat.leaving = setTimeout(() => leave(room, seat), longestAbsence);
      seat.leaving.unref();
      tellOthers(room, seat, { type: "away", peer: peerOf(seat) });
    });
  }

  /** Cuts every line. */
  closeAll(): void {
    for (const { seats } of this.rooms.values()) for (const { socket } of seats.values()) socket?.terminate();
  }

  private receive(room: Room, seat: Seat, request: RoomRequest): void {
    if (request.type === "leave") {
      leave(room, seat);
    } else if (request.type === "publications") {
      seat.publications = request.publications;
      tellOthers(room, seat, { type: "publications", peer: peerOf(seat) });
    } else {
      const other = room.seats.get(request.to);
      if (other) send(other, { type: "signal", from: seat.sid, signal: request.signal });
    }
  }
}

function leave(room: Room, seat: Seat): void {
  room.seats.delete(seat.sid);
  tellOthers(room, seat, { type: "left", peer: peerOf(seat) });
}

const peerOf = ({ sid, identity, line, publications }: Seat): Peer => ({ sid, identity, line, publications });

function send({ socket }: Seat, news: RoomNews): void {
  socket?.send(JSON.stringify(news));
}

function tellOthers(room: Room, seat: Seat, news: RoomNews): void {
  for (const other of room.seats.values()) if (other !== seat) send(other, news);
}
