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

  createRoom(): Promise<string | undefined> {
    return this.addOnce({}, createRoom, (here) => here.roomIds());
  }

  reserveRoom(): Promise<string | undefined> {
    return this.addOnce({}, createReservation, (here) => here.roomIds());
  }

  private async roomIds() {
    const { data } = await this.queryNoUpdate(this.listQuery, {}, { fetchPolicy: "no-cache" });
    return (data.meetingRooms ?? []).map(({ id }) => id);
  }
}
