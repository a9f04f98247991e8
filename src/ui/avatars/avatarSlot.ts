import { Slot } from "../../core/server/Slot";

/** What avatars ask about people. */
export type AvatarSources = {
  /** The picture at hand: image data as text. */
  fromCache: (userId: string) => string | null | undefined;
  setCache: (userId: string, picture: string) => void;
  shouldRefresh: (userId: string) => boolean;
  fetch: (userId: string) => Promise<string | null | undefined>;
  requestProfile: (userId: string) => Promise<{ first?: string | null }>;
  displayName: (profile: { first?: string | null }) => string;
  firstInitial: (profile?: { first?: string | null }) => string;
};

export const avatarSlot = new Slot<AvatarSources>("pictures of people", {
  fromCache: () => undefined,
  setCache: () => {},
  shouldRefresh: () => false,
  fetch: async () => undefined,
  requestProfile: async () => ({}),
  displayName: () => "",
  firstInitial: () => "?",
});
