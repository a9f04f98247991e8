/** What cards, the dialogs of a dispatch and the editor ask of each other, and how the editor says that it ended. */
export const DispatchDisplayAction = {
  Open: "open",
  Edit: "edit",
  Delete: "delete",
  Profile: "profile",
  Comment: "comment",
  Clone: "clone",
  LinkedOpen: "linked-open",
  LinkedEdit: "linked-edit",
  Discard: "discard",
  Save: "save",
  New: "new",
} as const;
export type DispatchDisplayAction = (typeof DispatchDisplayAction)[keyof typeof DispatchDisplayAction];

export function isDisplayAction(action: string): action is DispatchDisplayAction {
  return Object.values<string>(DispatchDisplayAction).includes(action);
}
