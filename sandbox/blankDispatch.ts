import type { Dispatch } from "./records";

/** A dispatch before anybody wrote anything into it. */
export const blankDispatch = (): Omit<Dispatch, "id" | "authorId" | "when" | "createdAt" | "updatedAt"> => ({
  userId: null,
  swimlaneId: null,
  trackerId: null,
  startTime: null,
  endTime: null,
  body: "",
  blocks: null,
  data: null,
  taskState: null,
  taskTracker: null,
  security: null,
  programStatus: null,
  programId: null,
  batchId: null,
  linkedId: null,
  serviceId: null,
  status: "active",
  labels: [],
  attachments: [],
  actions: [],
  comments: [],
});
