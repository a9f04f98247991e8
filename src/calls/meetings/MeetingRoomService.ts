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

/** The rooms of video meetings. */
export class MeetingRoomService extends UserDataService {
  static get Instance(): MeetingRoomService {
    return instanceOf(MeetingRoomService);
  }

  createRoom(name: string): Promise<Reply<ResultOf<typeof createMeetingRoom>>> {
    return this.mutateNoRefetch({ name }, createMeetingRoom);
  }
}
