/** Everything that admins may ask and change. */
import { deleteDispatch, statisticsRecord } from "../dispatchOperations";
import type { Operations } from "../endpoint";
import { adminScheduleOperations } from "../scheduleOperations";
import { activityOperations } from "./activityOperations";
import { channelOperations } from "./channelOperations";
import { fileOperations } from "./fileOperations";
import { meetingOperations } from "./meetingOperations";
import { memberOperations } from "./memberOperations";
import { notificationOperations } from "./notificationOperations";
import { orgOperations } from "./orgOperations";
import { programOperations } from "./programOperations";
import { recordOperations } from "./recordOperations";
import { rightOperations } from "./rightOperations";
import { scriptOperations } from "./scriptOperations";

export const adminOperations: Operations = {
  ...recordOperations,
  ...activityOperations,
  ...adminScheduleOperations,
  ...channelOperations,
  ...fileOperations,
  ...meetingOperations,
  ...memberOperations,
  ...notificationOperations,
  ...orgOperations,
  ...programOperations,
  ...rightOperations,
  ...scriptOperations,

  queryStatistics: statisticsRecord,
  deleteDispatch: ({ id }: { id: string }, caller) => deleteDispatch(caller, id),
};
