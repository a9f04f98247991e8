import { useState } from "react";
import { useLatest } from "../../core/support/state/useLatest";
import { readAllUsers } from "../users/readUsers";

type Changes = ReadonlyMap<string, boolean>;
const none: Changes = new Map();
const nobody: ReadonlySet<string> = new Set();

/**
 * Who counts as chosen: the users whom `resolution` selects on the server, with the changes made here on top.
 * A new `hash` says that the changes were saved: the server is asked again, and `isSaving` ends.
 */
export function usePickedUsers(resolution?: string, hash?: unknown) {
  const ask = () => (resolution ? resolve(resolution) : nobody);
  const { data: chosen, error, loading, retry } = useLatest(ask, [hash], { keep: true });
  const [changes, setChanges] = useState(none);
  const [saved, setSaved] = useState(none);
  /** The server has it all, though it may list it some seconds later. */
  const [isSure, setSure] = useState(false);
  const [savedAt, setSavedAt] = useState<{ hash: unknown }>();
  const [settled, setSettled] = useState(chosen);
  if (chosen && chosen !== settled) {
    setSettled(chosen);
    const isLeft = ([id, isPicked]: [string, boolean]) =>
      saved.get(id) !== isPicked && chosen.has(id) !== isPicked;
    setChanges(new Map([...changes].filter(isLeft)));
    if (!isSure) setSaved(none);
  }

  /** As the server has it, also while it can't be read after a save. */
  const isChosen = (id: string) => saved.get(id) ?? chosen?.has(id) ?? false;
  const changed = (isPicked: boolean) =>
    [...changes].filter(([id, flag]) => flag === isPicked && saved.get(id) !== flag).map(([id]) => id);
  return {
    error,
    retry,
    /** Until the server has said who is chosen, nobody can tell what a mark would change. */
    isUnknown: !chosen,
    isPicked: (id: string) => changes.get(id) ?? isChosen(id),
    pick(id: string, isPicked: boolean) {
      const others = [...changes].filter(([other]) => other !== id);
      // A mark that is taken back is no change: there would be nobody to remove.
      setChanges(new Map(isChosen(id) === isPicked ? others : [...others, [id, isPicked]]));
    },
    additions: changed(true),
    removals: changed(false),
    isSaving: savedAt !== undefined && (savedAt.hash === hash || loading),
    /** Takes what the embedding screen answers: see `onSave` of `UserSearch`. */
    async follow(saving: unknown): Promise<void> {
      setSavedAt({ hash });
      const answer = await saving;
      setSure(answer === true);
      setSaved(answer === false ? none : new Map([...saved, ...changes]));
    },
  };
}

async function resolve(query: string): Promise<ReadonlySet<string>> {
  return new Set((await readAllUsers(query)).map(({ id }) => id));
}
