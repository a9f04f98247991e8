import type { ProfilesReply } from "./UserService";

type Profile = NonNullable<ProfilesReply["findUserById"]>[number];

/** The little that names and pictures need of a user. */
export type UserProfile = Profile & { id: string };
