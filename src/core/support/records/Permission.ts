/** Who may edit a channel, and who may post in it. */
export const Permission = {
  EditSystem: "system",
  EditEveryone: "everyone",
  EditSelf: "self",
  WriteSystem: "system",
  WriteEveryone: "everyone",
} as const;
export type Permission = (typeof Permission)[keyof typeof Permission];
