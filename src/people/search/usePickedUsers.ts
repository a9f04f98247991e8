import { useEffect, useRef, useState } from "react";
import { whenReachable } from "../../core/support/whenReachable";
import { UserService } from "../users/UserService";

const mostResolved = 500;

type Changes = ReadonlyMap<string, boolean>;
const none: Changes = new Map();

/**
 * Who counts as chosen: the users whom `resolution` selects on the server, with the changes made here on top.
 * A new `hash` says that the changes were saved: the server is asked again, and `isSaving` ends.
 */
export function usePickedUsers(resolution?: string, hash?: unknown) {
  const [resolved, setResolved] = useState<ReadonlySet<string>>();
  const [changes, setChanges] = useState(none);
  const [isSaving, setSaving] = useState(false);
  const saved = useRef(none);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new hash alone says that something was saved
  useEffect(() => {
    if (!resolution) return;
    let isLatest = true;
    let stopWaiting = () => {};
    const read = async (failures: number) => {
      try {
        const { data } = await UserService.Instance.userQueryNoCache(resolution, mostResolved);
        if (!isLatest) return;
        const chosen = new Set((data?.users?.entries ?? []).flatMap(({ id }) => id ?? []));
        setResolved(chosen);
        const isLeft = ([id, isPicked]: [string, boolean]) =>
          saved.current.get(id) !== isPicked && chosen.has(id) !== isPicked;
        setChanges((now) => new Map([...now].filter(isLeft)));
        setSaving(false);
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
    /** Takes what the embedding screen answers: false where not everything was saved. */
    async follow(saving: unknown): Promise<void> {
      setSaving(true);
      saved.current = (await saving) === false ? none : changes;
    },
  };
}
