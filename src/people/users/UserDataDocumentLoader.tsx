import { type ReactNode, useEffect } from "react";
import type { DataStoreService } from "../../core/server/DataStoreService";
import { useStableCallback } from "../../ui/forms/useStableCallback";
import type { DataSchema } from "./DataSchema";
import { loadUserDocument, type UserDocument } from "./loadUserDocument";

export type UserDataDocumentLoaderProps = {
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
  const { user, skipCache, children } = props;
  const loaded = useStableCallback(props.loaded);

  useEffect(() => {
    if (!user) return;
    let isCurrent = true;
    loadUserDocument(user, skipCache).then(
      ({ userId, dataStore, schema, document }) => isCurrent && loaded(userId, dataStore, schema, document),
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [user, skipCache, loaded]);

  return children;
}
