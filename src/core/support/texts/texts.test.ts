/*
 * Checks that searchFor finds a name despite accents, letter case, blanks, Arabic spellings and
 * the order of family and given name.
 */
import { expect, test } from "vitest";
import { searchFor } from "./texts";

test.each([
  ["Sørensen", "sorensen "],
  ["Łukasz O'Leary", "lukasz o’leary"],
  ["Åland Islands", "aland"],
  ["José", "JOSÉ"],
  ["Emma  Lee", "emma lee"],
  ["أحمد إبراهيم", "احمد ابراهيم"],
  ["فاطمة مصطفى", "فاطمه مصطفي"],
  ["عبد الله حسن", "عبدالله"],
  ["عبدالله حسن", "عبد ا"],
  ["محمد أبو زيد", "ابوزيد"],
  ["نورالدين حسن", "نور الدين"],
  ["عبد الرحمن صلاح الدين", "عبدالرحمن صلاح ال"],
  ["佐々木 健", "佐々木"],
  ["健 佐々木", "佐々木健"],
  ["민지 김", "김민"],
  ["민지 김", "김 민"],
  ["由紀 田中", "田中　由紀"],
  ["김 민지", "김민지"],
  ["수요 모임", "수요모임"],
  ["민지 김 - Support", "김민지"],
  ["Support [민지 김]", "김민지"],
])("%s is found by '%s'", (name, typed) => {
  // Rows give the name first, but searchFor takes the typed text first and returns the check.
  expect(searchFor(typed)(name)).toBe(true);
});
