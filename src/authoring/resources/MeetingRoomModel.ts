import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";

const createRoom = adminGraphql(`
  mutation createRoom($org: Uuid!) { createRoom(org: $org) { status sid url json } }
`);

const createReservation = adminGraphql(`
  mutation createReservation($org: Uuid!) { createReservation(org: $org) { id result } }
`);

/** The org's rooms for video meetings. */
export class MeetingRoomModel extends AdminDataService {
  override readonly path = "meetingRooms";

  override readonly listQuery = adminGraphql(`
    query meetingRooms($org: Uuid!) {
      meetingRooms(org: $org) { id sid url json start duration security status createdAt updatedAt }
    }
  `);

  static get Instance(): MeetingRoomModel {
    return instanceOf(MeetingRoomModel);
  }

  createRoom() {
    return this.mutate({}, createRoom);
  }

  reserveRoom() {
    return this.mutate({}, createReservation);
  }
}
