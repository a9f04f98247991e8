import { AppContext } from "../../core/server/AppContext";
import { asDialledFrom, asPhoneNumber } from "../../core/support/texts/phoneNumbers";

/** Somebody's number. Stored without a country, it is one of the country of whoever looks at it. */
export const phoneOf = (mobile?: string | null) =>
  (mobile && asPhoneNumber(asDialledFrom(AppContext.profile.mobile, mobile))) || undefined;
