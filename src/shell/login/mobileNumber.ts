import { asPhoneNumberString } from "../../core/support/phoneNumbers";
import { CountryCodes } from "../../ui/forms/CountryCodes";

export const countryOf = (typed: string) => CountryCodes.matchCountry(asPhoneNumberString(typed));

/** Whether a text message could reach the number. */
export const isMobileNumber = (typed: string): boolean =>
  countryOf(typed) !== undefined && asPhoneNumberString(typed).length > 7;
