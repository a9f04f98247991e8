import type { Reply } from "./GraphClient";
import { graphql, type ResultOf } from "./graphql";
import { instanceOf } from "./instanceOf";
import { UserDataService } from "./UserDataService";

const userSetting = graphql(`
  query userSetting($org: Uuid!, $setting: String!) {
    userSetting(org: $org, setting: $setting) {
      setting
      value
    }
  }
`);

const updateUserSetting = graphql(`
  mutation updateUserSetting($org: Uuid!, $setting: String!, $value: String!) {
    updateUserSetting(org: $org, setting: $setting, value: $value)
  }
`);

/** Texts that the platform keeps for a member, by name. */
export class UserSettingService extends UserDataService {
  override readonly listQuery = userSetting;

  static get Instance(): UserSettingService {
    return instanceOf(UserSettingService);
  }

  updateSetting(
    setting: string,
    value: string,
    org = this.org,
  ): Promise<Reply<ResultOf<typeof updateUserSetting>>> {
    return this.mutate({ org, setting, value }, updateUserSetting);
  }
}
