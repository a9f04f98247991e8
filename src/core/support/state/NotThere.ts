/** What was asked for was deleted, or isn't open to this person. Nothing went wrong on the way. */
export class NotThere extends Error {}
