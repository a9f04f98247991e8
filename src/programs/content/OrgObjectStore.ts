import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";

const objects = new Map<string, unknown>();
const keyOf = (kind: string, id: string) => `${AppContext.orgId}:${kind}:${id}`;

/** What screens remember for an org until somebody signs out or loads the client again. */
export const OrgObjectStore = {
  setObject: (kind: string, id: string, value: unknown): void => void objects.set(keyOf(kind, id), value),
  getObject: <Kept>(kind: string, id: string, byDefault: Kept): Kept =>
    (objects.get(keyOf(kind, id)) as Kept) || byDefault,
};

signedOut.listen(() => objects.clear());
