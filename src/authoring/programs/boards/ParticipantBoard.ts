import { ParticipantService } from "../../../core/entities/ParticipantService";
import { Refusal } from "../../../core/server/Refusal";
import { Log } from "../../../core/support/Log";
import { Store } from "../../../core/support/state/Store";
import type { ParticipantChange, Participants } from "./participantChanges";

type Move = { change: ParticipantChange; isStored: boolean };

/**
 * The participants of a program as its boards show them: what the server had, and over it each move that was made
 * since. So a move is seen at once, and one that the server refuses is taken back alone.
 */
export class ParticipantBoard extends Store<Participants> {
  private loaded: Participants = [];
  private moves: readonly Move[] = [];
  private latestLoad?: object;
  /** By person: what is asked for them goes out one after the other, or an earlier move could win. */
  private readonly sending = new Map<string, Promise<unknown>>();

  constructor(
    readonly programId: string,
    private readonly model: Pick<ParticipantService, "listByProgram"> = ParticipantService.Instance,
  ) {
    super([]);
  }

  load = async (): Promise<void> => {
    const load = {};
    this.latestLoad = load;
    // The answer surely holds only what was stored before the question.
    const known = this.moves.filter(({ isStored }) => isStored);
    const loaded = await this.model.listByProgram(this.programId);
    if (this.latestLoad !== load) return;
    this.loaded = loaded;
    this.show(this.moves.filter((move) => !known.includes(move)));
  };

  /** Rejects when the server didn't make it; the move is taken back by then. */
  async move(userId: string, change: ParticipantChange, send: () => Promise<unknown>): Promise<void> {
    const move: Move = { change, isStored: false };
    this.show([...this.moves, move]);
    const sent = (this.sending.get(userId) ?? Promise.resolve()).then(send);
    this.sending.set(
      userId,
      sent.catch(() => undefined),
    );
    try {
      await sent;
      move.isStored = true;
    } catch (failure) {
      const reading = this.load().catch(Log.error);
      // The server may have acted, and only its answer got lost.
      if (!(failure instanceof Refusal)) await reading;
      this.show(this.moves.filter((other) => other !== move));
      const isStored = JSON.stringify(change(this.loaded)) === JSON.stringify(this.loaded);
      if (failure instanceof Refusal || !isStored) throw failure;
    }
  }

  private show(moves: readonly Move[]): void {
    this.moves = moves;
    this.set(moves.reduce((participants, { change }) => change(participants), this.loaded));
  }
}
