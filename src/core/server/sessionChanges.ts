const listeners = new Set<() => void>();
let version = 0;

/** Says that something about who is signed in, and in which org, has changed, so that the screens draw again. */
export const sessionChanges = {
  get version(): number {
    return version;
  },

  listen(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },

  announce(): void {
    version += 1;
    for (const listener of listeners) listener();
  },
};
