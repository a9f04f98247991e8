import type { DeviceDescriptor } from "../support/platform/DeviceDescriptor";
import { withTrimmedNames } from "../support/records/withTrimmedNames";
import type { Reply } from "./GraphClient";
import { graphql, type ResultOf, type VariablesOf } from "./graphql";
import { instanceOf } from "./instanceOf";
import { UserDataService } from "./UserDataService";

const profileFields = graphql(`
  fragment ProfileFields on ProfileRecord {
    id
    name
    first
    last
    mobile
    timezone
    email
    callerId
    locale
    translate
    createdAt
    dob
    gender
    genderDetail
  }
`);

const profileAndOrgs = graphql(
  `
    query profileAndOrgs {
      orgs {
        name
        id
      }
      profile {
        ...ProfileFields
      }
    }
  `,
  [profileFields],
);

const profileOnly = graphql(
  `
    query profileOnly {
      profile {
        image
        ...ProfileFields
      }
    }
  `,
  [profileFields],
);

const updateProfile = graphql(`
  mutation updateProfile(
    $email: String!
    $name: String
    $first: String
    $last: String
    $mobile: String
    $timezone: String
    $locale: String
    $translate: String
    $gender: String
    $genderDetail: String
    $dob: LocalDate
  ) {
    updateProfile(
      email: $email
      name: $name
      first: $first
      last: $last
      mobile: $mobile
      timezone: $timezone
      locale: $locale
      translate: $translate
      gender: $gender
      genderDetail: $genderDetail
      dob: $dob
    )
  }
`);

const updateProfileImage = graphql(`
  mutation updateProfileImage($image: String!) {
    updateProfileImage(image: $image) {
      result
    }
  }
`);

export const registerDevice = graphql(`
  mutation registerDevice(
    $recordId: String!
    $deviceToken: String!
    $deviceId: String!
    $deviceType: String!
    $appVersion: String!
    $browser: String!
    $brand: String!
    $platformOsFamily: String!
    $platformOsVersion: String!
  ) {
    registerDevice(
      recordId: $recordId
      deviceToken: $deviceToken
      deviceId: $deviceId
      deviceType: $deviceType
      appVersion: $appVersion
      browser: $browser
      brand: $brand
      platformOsFamily: $platformOsFamily
      platformOsVersion: $platformOsVersion
    )
  }
`);

/** The signed-in person's profile and the list of their orgs. */
export type ProfileSession = ResultOf<typeof profileAndOrgs>;

/** Any part of one's own profile. `image` comes only with the picture's own question. */
export type ProfileRecord = Partial<NonNullable<ResultOf<typeof profileOnly>["profile"]>>;

/** The signed-in person's own account. */
export class ProfileService extends UserDataService {
  override readonly listQuery = profileAndOrgs;
  readonly profileQuery = profileOnly;
  /**
   * Ends with the last registration that was sent, and answers its id, also after a sign-out: what is said of the device
   * next has to come after it.
   */
  registration: Promise<string | undefined> = Promise.resolve(undefined);

  static get Instance(): ProfileService {
    return instanceOf(ProfileService);
  }

  updateProfile(changes: ProfileRecord & { org?: string }): Promise<Reply<ResultOf<typeof updateProfile>>> {
    return this.mutateNoRefetch(
      withTrimmedNames(changes) as VariablesOf<typeof updateProfile>,
      updateProfile,
    );
  }

  /** Answers with the id of the device's registration. */
  updateDevice(device: DeviceDescriptor): Promise<Reply<ResultOf<typeof registerDevice>>> {
    let id: string | undefined;
    const onAnswer = (data: ResultOf<typeof registerDevice>) => {
      id = data?.registerDevice ?? undefined;
    };
    const answer = this.send({ mutation: registerDevice, variables: device, onAnswer });
    this.registration = answer.then(
      () => id,
      () => id,
    );
    return answer;
  }

  updateProfileImage(image: string): Promise<Reply<ResultOf<typeof updateProfileImage>>> {
    return this.mutate({ image }, updateProfileImage, this.profileQuery, {});
  }
}
