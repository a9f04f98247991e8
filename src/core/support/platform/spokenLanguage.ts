import { BrandConfig } from "../brand/BrandConfig";

let resolved: string | undefined;

/** The code of the language that the client speaks; the edition's own until the client has started. */
export const spokenLanguage = {
  get code(): string {
    return resolved ?? BrandConfig.defaultLanguage();
  },

  set code(code: string) {
    resolved = code;
  },
};
