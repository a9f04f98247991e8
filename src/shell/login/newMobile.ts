import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { meantPhone, type TypedPhone } from "../../ui/forms/text/typedPhone";

/** The number of a new person, who sees it once more, with its country, before it counts. */
export const newMobile = (typed: TypedPhone) => meantPhone(typed, BrandConfig.phone, true);
