/*
 * Connects to a named room through the service it is given, keeps and hands over the room, then
 * logs arrivals and departures.
 */
import type { Participant, VideoRoom, VideoService } from "../service/VideoService";

/** Enters a room by its name and follows who comes and goes, without any screen. */
export class VideoRoomConnector {
  room?: VideoRoom;

  constructor(private readonly service: VideoService) {}

  async connect(token: string, name: string, callback: (room: VideoRoom) => void): Promise<void> {
    const room = await this.service.connect(token, { name });
    this.room = room;
    // Runs before those already present are logged and before the listeners are set; if it throws,
    // neither happens.
    callback(room);
    console.log(`Connected to Room "${room.name}"`);
    const greet = (_participant: Participant) => console.log("connect");
    const part = (_participant: Participant) => console.log("disconnect");
    room.participants.forEach(greet);
    room.on("participantConnected", greet);
    room.on("participantDisconnected", part);
    // Logs everybody still in the map when the connection ends.
    room.once("disconnected", () => room.participants.forEach(part));
  }
}
