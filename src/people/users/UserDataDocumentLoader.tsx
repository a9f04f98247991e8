import type { ReactNode } from "react";
import { useLatest } from "../../core/support/useLatest";
import { loadUserDocument, type UserDocument } from "./loadUserDocument";

type UserDataDocumentLoaderProps = {
  user: string;
  children: (document?: UserDocument["document"]) => ReactNode;
};

/** Draws something with the document that the org keeps about a user, at first without it. */
export default function UserDataDocumentLoader({ user, children }: UserDataDocumentLoaderProps) {
  const { data } = useLatest(() => loadUserDocument(user), [user]);
  return children(data?.document);
}
