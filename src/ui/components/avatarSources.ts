/** What avatars ask about people. The people layer lies above; the start of the client fills this in. */
export type AvatarSources = {
  /** The picture at hand: image data as text. */
  fromCache: (userId: string) => string | null | undefined;
  setCache: (userId: string, picture: string) => void;
  shouldRefresh: (userId: string) => boolean;
  fetch: (userId: string) => Promise<string | null | undefined>;
  requestProfile: (userId: string) => Promise<{ first?: string | null }>;
  firstInitial: (profile?: { first?: string | null }) => string;
};

let sources: AvatarSources = {
  fromCache: () => undefined,
  setCache: () => {},
  shouldRefresh: () => false,
  fetch: async () => undefined,
  requestProfile: async () => ({}),
  firstInitial: () => "?",
};

export const avatarSources = (): AvatarSources => sources;

export function provideAvatarSources(provided: AvatarSources): void {
  sources = provided;
}
