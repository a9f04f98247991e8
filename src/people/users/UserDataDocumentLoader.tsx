import type { ReactNode } from "react";
import type { DataStoreService } from "../../core/server/DataStoreService";
import { useHandOver } from "../../core/support/useHandOver";
import type { DataSchema } from "./DataSchema";
import { loadUserDocument, type UserDocument } from "./loadUserDocument";

type UserDataDocumentLoaderProps = {
  user?: string | null;
  /** Reads from the server even when the document is at hand. */
  skipCache?: boolean;
  loaded: (
    userId: string,
    dataStore: DataStoreService,
    schema: DataSchema,
    document: UserDocument["document"],
  ) => void;
  children?: ReactNode;
};

/** Hands over the document that the org keeps about a user. Nothing is handed over when it can't be read. */
export default function UserDataDocumentLoader(props: UserDataDocumentLoaderProps) {
  const { user, skipCache, loaded, children } = props;
  useHandOver(
    () => (user ? loadUserDocument(user, skipCache) : undefined),
    [user, skipCache],
    ({ userId, dataStore, schema, document }) => loaded(userId, dataStore, schema, document),
  );
  return children;
}
