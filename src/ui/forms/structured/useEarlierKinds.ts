import { createContext, useContext } from "react";
import { entryKey, wayTo } from "../../../core/saving/entryKeys";
import { signedOut } from "../../../core/server/sessionEvents";
import { isRecord } from "../../../core/support/documents/isRecord";
import type { KindChoice } from "./entryKinds";
import { kindOf } from "./fieldsOf";

/** The document of an editor as it was saved last. */
export const StoredDocument = createContext<object | undefined>(undefined);

const kept = new Map<string, unknown>();
signedOut.listen(() => kept.clear());

/** Entries as they were last of each kind: whoever chose the wrong one goes back, also after a look elsewhere. */
export function useEarlierKinds(choice: KindChoice) {
  const stored = useContext(StoredDocument);
  const nameOf = (entry: object, kind: string) => `${entryKey(entry)} ${choice.path} ${kind}`;
  return {
    keep(entry: unknown) {
      if (isRecord(entry)) kept.set(nameOf(entry, kindOf(entry, choice)), entry);
    },
    find(entry: unknown, kind: string): unknown {
      if (!isRecord(entry)) return undefined;
      const way = wayTo(entryKey(entry), stored);
      const saved = way?.reduce<unknown>((value, key) => (value as Record<string, unknown>)[key], stored);
      return kept.get(nameOf(entry, kind)) ?? (kindOf(saved, choice) === kind ? saved : undefined);
    },
  };
}
