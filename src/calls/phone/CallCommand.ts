/**
 * The buttons' commands as numbers, with a type of the same name for their values.
 */
export const CallCommand = { Connect: 0, Disconnect: 1, Speaker: 2, Keypad: 3 } as const;
export type CallCommand = (typeof CallCommand)[keyof typeof CallCommand];
