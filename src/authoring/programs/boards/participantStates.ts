/** A state in which somebody can leave the active participants, and what has to be said with it. */
type LeavingState = {
  title: string;
  /** Where there are any, one has to be chosen. */
  details: readonly string[];
  needsComments?: true;
};

/** In the order of the board. Whoever is in none of them is active. */
export const participantStates = {
  completed: { title: "Completed", details: [] },
  graduated: { title: "Graduated", details: [] },
  withdrawn: { title: "Withdrawn", details: ["non-start"] },
  incomplete: { title: "Incomplete", details: ["excused", "can-restart"], needsComments: true },
  dropped: { title: "Dropped", details: ["disappeared", "quit", "removed", "final"], needsComments: true },
  refunded: { title: "Refunded", details: [] },
} satisfies Record<string, LeavingState>;

/** What is said with a state. */
export type StateReason = { stateDetail?: string; comments?: string };

export type ProgramParticipantState = "active" | keyof typeof participantStates;
export type LeavingStateName = keyof typeof participantStates;

export const leavingStates = Object.keys(participantStates) as LeavingStateName[];

export const stateTitle = (state: ProgramParticipantState) => ({
  id: `participant.${state}`,
  defaultMessage: state === "active" ? "Active" : participantStates[state].title,
});

export function stateOf({ state }: { state?: string | null }): ProgramParticipantState {
  return leavingStates.find((known) => known === state) ?? "active";
}

export function isReasonComplete(state: LeavingStateName, { stateDetail, comments }: StateReason): boolean {
  const { details, needsComments }: LeavingState = participantStates[state];
  const hasDetail = details.length === 0 || details.includes(stateDetail ?? "");
  return hasDetail && (!needsComments || Boolean(comments?.trim()));
}
