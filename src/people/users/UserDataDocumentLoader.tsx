import type { ReactNode } from "react";
import { useLatest } from "../../core/support/state/useLatest";
import { loadUserDocument, type UserDocument } from "./loadUserDocument";

type UserDataDocumentLoaderProps = {
  user: string;
  /** Reads from the server even when the document is at hand. */
  skipCache?: boolean;
  children: (document?: UserDocument["document"]) => ReactNode;
};

/** Draws something with the document that the org keeps about a user, at first without it. */
export default function UserDataDocumentLoader({ user, skipCache, children }: UserDataDocumentLoaderProps) {
  const { data } = useLatest(() => loadUserDocument(user, skipCache), [user, skipCache]);
  return children(data?.document);
}
