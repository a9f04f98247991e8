import { useEffect, useRef, useState } from "react";
import { whenReachable } from "../../core/support/whenReachable";
import { UserService } from "../users/UserService";

const mostResolved = 500;

/**
 * Who counts as chosen: the users whom `resolution` selects on the server, with the changes made here on top.
 * A new `hash` says that the changes were saved: the server is asked again, and `isSaving` ends.
 */
export function usePickedUsers(resolution?: string, hash?: unknown) {
  const [resolved, setResolved] = useState<ReadonlySet<string>>();
  const [changes, setChanges] = useState<ReadonlyMap<string, boolean>>(new Map());
  const [isSaving, setSaving] = useState(false);
  const latestChanges = useRef(changes);
  latestChanges.current = changes;
  const isFirst = useRef(true);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new hash alone says that something was saved
  useEffect(() => {
    const isSave = !isFirst.current;
    isFirst.current = false;
    const saved = isSave ? latestChanges.current : new Map<string, boolean>();
    const settle = () => {
      // What was checked while the answer was on its way is still to be saved.
      setChanges((now) => new Map([...now].filter(([id, isPicked]) => saved.get(id) !== isPicked)));
      setSaving(false);
    };
    if (!resolution) {
      if (isSave) {
        setResolved((before) => withChanges(before, saved));
        settle();
      }
      return;
    }
    let isLatest = true;
    let stopWaiting = () => {};
    const read = async (failures: number) => {
      try {
        const { data } = await UserService.Instance.userQueryNoCache(resolution, mostResolved);
        if (!isLatest) return;
        setResolved(new Set((data?.users?.entries ?? []).flatMap(({ id }) => id ?? [])));
        settle();
      } catch {
        if (!isLatest) return;
        setSaving(false);
        stopWaiting = whenReachable(() => read(failures + 1), failures + 1);
      }
    };
    void read(0);
    return () => {
      isLatest = false;
      stopWaiting();
    };
  }, [hash]);

  const changed = (isPicked: boolean) =>
    [...changes].filter(([, flag]) => flag === isPicked).map(([id]) => id);
  return {
    /** Until the server has said who is chosen, nobody can tell what a mark would change. */
    isUnknown: Boolean(resolution) && !resolved,
    isPicked: (id: string) => changes.get(id) ?? resolved?.has(id) ?? false,
    pick: (id: string, isPicked: boolean) => setChanges(new Map(changes).set(id, isPicked)),
    additions: changed(true),
    removals: changed(false),
    isSaving,
    startSaving: () => setSaving(true),
  };
}

function withChanges(
  users: ReadonlySet<string> | undefined,
  changes: ReadonlyMap<string, boolean>,
): Set<string> {
  const result = new Set(users);
  for (const [id, isPicked] of changes) {
    if (isPicked) result.add(id);
    else result.delete(id);
  }
  return result;
}
