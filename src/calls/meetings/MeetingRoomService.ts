import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const createMeetingRoom = graphql(`
  mutation createMeetingRoom($org: Uuid!, $name: String) {
    createMeetingRoom(org: $org, name: $name) {
      id
      result
    }
  }
`);

const enterMeetingRoom = graphql(`
  query enterMeetingRoom($org: Uuid!, $id: Uuid!) {
    enterMeetingRoom(org: $org, id: $id) {
      status
      token
      roomId
      roomSid
      kind
    }
  }
`);

/** Without a `token` the room can no longer be entered. */
export type MeetingRoomToken = NonNullable<ResultOf<typeof enterMeetingRoom>["enterMeetingRoom"]>;

/** The rooms of video meetings. */
export class MeetingRoomService extends UserDataService {
  static get Instance(): MeetingRoomService {
    return instanceOf(MeetingRoomService);
  }

  createRoom(name: string, org = this.org): Promise<Reply<ResultOf<typeof createMeetingRoom>>> {
    return this.mutateNoRefetch({ name, org }, createMeetingRoom);
  }

  /** Every entry needs a token of its own. */
  enterRoom(id: string): Promise<Reply<ResultOf<typeof enterMeetingRoom>>> {
    return this.queryNoCache(enterMeetingRoom, { id });
  }
}
