import { expect, test } from "vitest";
import { camelCase } from "./texts";

test.each([
  ["First Name", "firstName"],
  ["USER_ID", "userId"],
  ["e-mail", "eMail"],
  ["Address line2", "addressLine2"],
  ["XMLFile", "xmlFile"],
  ["Prénom de l'élève", "prenomDeLeleve"],
  ["名前", "名前"],
  ["", ""],
])("%s is %s", (text, key) => {
  expect(camelCase(text)).toBe(key);
});
