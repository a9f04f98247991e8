import { dayjs } from "../../../core/support/dates/dates";
import type { UserRecord } from "../../../people/users/UserRecord";
import { UserTemplate } from "../../../people/users/UserTemplate";

/** What a field of a person says, as HTML: addresses and phone numbers are links, a date of birth is an age. */
export function userDisplay(user: UserRecord, field: string): string {
  if (field === "dob") return user.dob ? String(dayjs().diff(user.dob, "year")) : "";
  return UserTemplate.templateAttribute(`:${field}`, user);
}
