/** Rooms for video meetings. */
import type { Operations } from "../endpoint";

/**
 * Milliseconds in an hour, the step to which reservations are rounded.
 */
const hour = 3_600_000;

export const meetingOperations: Operations = {
  meetingRooms: (_: unknown, { org, platform, origin }) =>
    platform.meetings.roomsOf(org.id).map(({ id, name, createdAt, start, seats }) => ({
      id,
      sid: id,
      url: `${origin}/${org.id}/video/${id}`,
      json: JSON.stringify({ name }),
      start,
      duration: start ? 60 : null,
      security: "org",
      status: seats.size > 0 ? "in-progress" : start ? "reserved" : "open",
      createdAt,
      updatedAt: createdAt,
    })),

  createRoom(_: unknown, { org, platform, origin }) {
    const id = platform.meetings.createRoom(org.id, "Room");
    return { status: "open", sid: id, url: `${origin}/${org.id}/video/${id}`, json: "{}" };
  },

  /** Reserves a room for the next full hour. */
  createReservation(_: unknown, { org, platform }) {
    // Rounds up to a full hour in UTC: 14:20 gives 15:00, while exactly 14:00 stays 14:00.
    const start = new Date(Math.ceil(Date.now() / hour) * hour).toISOString();
    return { id: platform.meetings.createRoom(org.id, "Reservation", start), result: true };
  },
};
