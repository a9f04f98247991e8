import { isAnswered } from "../../core/server/Refusal";
import type { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import { GroupLinkService } from "./GroupLinkService";
import { groupLinks } from "./groupLinks";
import type { PermissionKey } from "./PermissionBlock";

type Listed = { id: string; name?: string | null; parent?: string | null };

export type Move = { id: string; parent?: string | null; right: PermissionKey };

/**
 * Whose readers a record has once it is below `parent`: rights stand at the top of a tree and hold for all below it. One
 * that becomes a top itself keeps those that it had.
 */
export function readersSource(
  listed: readonly Listed[],
  { id, parent }: Omit<Move, "right">,
): Listed | undefined {
  const byId = new Map(listed.map((record) => [record.id, record]));
  let source = byId.get(parent || id);
  // Somebody may have put a record below itself.
  for (let steps = listed.length; source?.parent && steps > 0; steps -= 1) {
    source = byId.get(source.parent) ?? { ...source, parent: null };
  }
  return source;
}

/** Moves a record so that at no moment people read it who didn't before and don't afterwards. */
export async function moveWithReaders(
  listed: readonly Listed[],
  move: Move,
  visit: Visit,
  send: () => Promise<unknown>,
): Promise<void> {
  const { id, parent, right } = move;
  const groupsOf = (of: string) => visit.of(GroupLinkService.Instance).groupsOf(right, of);
  const own = await groupsOf(id);
  const change = (group: string, to: boolean) =>
    groupLinks.change({ ids: [right, id, group], from: !to, to }, visit);
  const source = readersSource(listed, move);
  const former = !parent && source && source.id !== id ? await groupsOf(source.id) : [];
  const added = former.filter((group) => !own.includes(group));
  // Its own would go on beside those of the new place, where nobody sees them.
  const dropped = parent ? own : [];
  const changed: (() => Promise<unknown>)[] = [];
  let isSent = false;
  try {
    for (const group of added) {
      await change(group, true);
      changed.push(() => change(group, false));
    }
    for (const group of dropped) {
      await change(group, false);
      changed.push(() => change(group, true));
    }
    isSent = true;
    await send();
  } catch (failure) {
    // Without an answer, it can have moved, or still move.
    if (!isSent || isAnswered(failure)) {
      for (const undo of changed) await undo().catch(Log.error);
    }
    throw failure;
  }
}
