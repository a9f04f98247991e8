/** What makes the server run a script. */
export const ScriptTrigger = {
  Manual: "manual",
  TrackerId: "trackerId",
  TrackerHandle: "trackerHandle",
  Webhook: "webHook",
  UserCreate: "userCreate",
  UserDelete: "userDelete",
  PaymentCreate: "paymentCreate",
  Participant: "participant",
  Label: "label",
  Group: "group",
  CohortChange: "cohortChange",
  UserLabelChange: "userLabelChange",
} as const;
