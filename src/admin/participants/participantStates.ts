/** A state in which somebody can leave the active participants, and what has to be said with it. */
type LeavingState = {
  id: string;
  text: string;
  /** Where there are any, one has to be chosen. */
  details: readonly string[];
  needsComments?: true;
};

/** In the order of the board. Whoever is in none of them is active. */
export const participantStates = {
  completed: { id: "participant.completed", text: "Completed", details: [] },
  graduated: { id: "participant.graduated", text: "Graduated", details: [] },
  withdrawn: { id: "participant.withdrawn", text: "Withdrawn", details: ["non-start"] },
  incomplete: {
    id: "participant.incomplete",
    text: "Incomplete",
    details: ["excused", "can-restart"],
    needsComments: true,
  },
  dropped: {
    id: "participant.dropped",
    text: "Dropped",
    details: ["disappeared", "quit", "removed", "final"],
    needsComments: true,
  },
  refunded: { id: "participant.refunded", text: "Refunded", details: [] },
} satisfies Record<string, LeavingState>;

/** What is said with a state. */
export type StateReason = { stateDetail?: string; comments?: string };

export type ProgramParticipantState = "active" | keyof typeof participantStates;
export type LeavingStateName = keyof typeof participantStates;

export const leavingStates = Object.keys(participantStates) as LeavingStateName[];

export function stateTitle(state: ProgramParticipantState) {
  const { id, text } =
    state === "active" ? { id: "participant.active", text: "Active" } : participantStates[state];
  return { id, defaultMessage: text };
}

export function stateOf({ state }: { state?: string | null }): ProgramParticipantState {
  return leavingStates.find((known) => known === state) ?? "active";
}

export function isReasonComplete(state: LeavingStateName, { stateDetail, comments }: StateReason): boolean {
  const { details, needsComments }: LeavingState = participantStates[state];
  const hasDetail = details.length === 0 || details.includes(stateDetail ?? "");
  return hasDetail && (!needsComments || Boolean(comments?.trim()));
}
