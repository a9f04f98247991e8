/** The room that the member last chose to enter. */
export class MeetingRoomState {
  private static room?: string;
  static readonly status?: string;

  static get currentRoom(): string | undefined {
    return MeetingRoomState.room;
  }

  static enterIntent(roomId: string): void {
    MeetingRoomState.room = roomId;
  }

  /** A token opens one room once, and is kept nowhere. */
  static enterSession(_token: string): void {}
}
