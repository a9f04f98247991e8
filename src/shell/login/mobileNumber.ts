import { asPhoneNumberString } from "../../core/support/texts/phoneNumbers";
import { CountryCodes } from "../../ui/forms/CountryCodes";

export const countryOf = (typed: string) => CountryCodes.matchCountry(asPhoneNumberString(typed));
