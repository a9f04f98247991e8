import { EmptyPageInfo } from "../../core/server/EmptyPageInfo";
import type { PageInfo } from "../../core/server/PageInfo";
import type { UserRecord } from "./UserRecord";

const nobody: Record<keyof UserRecord, null> = {
  name: null,
  username: null,
  id: null,
  first: null,
  last: null,
  email: null,
  status: null,
  timezone: null,
  role: null,
  mobile: null,
  createdAt: null,
  updatedAt: null,
  groups: null,
  labels: null,
  title: null,
  dob: null,
  gender: null,
  genderDetail: null,
  externalId: null,
  externalStatus: null,
  callerId: null,
  currentSignInIp: null,
  currentSignInAt: null,
  locationCity: null,
  locationRegion: null,
  locationCountry: null,
  image: null,
};

/** For tests: a whole answer to a question for users, of which only some fields matter. */
export const fakeUsers = (users: UserRecord[], pageInfo: Partial<PageInfo> = {}, elapsedTime = 0) => ({
  users: {
    entries: users.map((user) => ({ ...nobody, ...user, __typename: "UserRecord" })),
    pageInfo: { ...EmptyPageInfo, ...pageInfo },
    elapsedTime,
  },
});
