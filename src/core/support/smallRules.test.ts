/*
 * Calls small helpers for times, texts, numbers, ids and paths with fixed arguments and compares
 * what they return. One table holds function, arguments and expected result, and one body serves
 * its rows, so a new case needs only a new row. Reading stored text stands apart, because there
 * the lines left in the shared `Log.log` count as well as the result.
 */
import { expect, test } from "vitest";
import {
  asSeconds,
  atTime,
  dayMask,
  minutesToHrs,
  minutesToString,
  timeDelta,
  timeRange,
} from "./dates/minutesOfDay";
import { arrayMove } from "./documents/arrayMove";
import { exists } from "./documents/isMissing";
import { resolveJsonPath } from "./documents/paths";
import { safeParse } from "./documents/safeParse";
import { Log } from "./Log";
import { luhnCheck, padNumber } from "./numbers/digits";
import { isUuid } from "./records/ids";
import { addPrefix, processInternationalCodes } from "./texts/dialCodes";
import { b64decode, hashCode, processFileName, slugify, truncate } from "./texts/texts";

// biome-ignore lint/suspicious/noExplicitAny: each row fits its own function
type SmallRule = (...args: any[]) => unknown;

// The number ending in 1111 has a Luhn sum of 30, a multiple of ten; with a final 2 it is 31.
// Truncated texts count their three dots: "alpha beta..." has 13 characters, so it fits a limit of
// 13 but not of 12. The day mask 65 is 64 + 1, the seventh and the first bit: Sunday and Monday.
// `isUuid` finds an id inside a path, as its pattern isn't anchored.
test.each<[SmallRule, unknown[], unknown]>([
  [exists, [0], false],
  [exists, [true], false],
  [exists, [[]], false],
  [exists, ["a"], true],
  [exists, [new Map([["a", 1]])], true],
  [processInternationalCodes, ["0044 20 7946 0000"], "+44 20 7946 0000"],
  [processInternationalCodes, ["617 555 0100"], "+1 617 555 0100"],
  [processInternationalCodes, ["011 33 1 23 45 67 89"], "+ 33 1 23 45 67 89"],
  [processInternationalCodes, ["+47 2345 6789"], "+47 2345 6789"],
  [processInternationalCodes, ["0047 2345 6789"], "+47 2345 6789"],
  [addPrefix, ["+44", "(0)20 7946"], "+44207946"],
  [arrayMove, [[1, 2, 3], 0, 2], [2, 3, 1]],
  [arrayMove, [[1, 2], 0, 3], [2, undefined, undefined, 1]],
  [luhnCheck, ["4111 1111-1111 1111"], true],
  [luhnCheck, ["4111 1111 1111 1112"], false],
  [luhnCheck, ["4111a"], false],
  [hashCode, ["abc"], "17862"],
  [hashCode, [""], ""],
  [b64decode, ["w5xiZXI="], "Über"],
  [processFileName, ["my file (1)#.png"], "my-file--1--.png"],
  [processFileName, ["Invoice-\u202efdp.exe"], "Invoice-fdp.exe"],
  [minutesToString, [90], "1:30"],
  [minutesToString, [1.5], "0:01:30"],
  [minutesToHrs, [90], "1.50 hrs"],
  [atTime, [0], "Midnight"],
  [atTime, [30], "0:30 am"],
  [atTime, [720], "Noon"],
  [atTime, [750], "12:30 pm"],
  [atTime, [1440], "Midnight"],
  [atTime, [undefined], undefined],
  [timeRange, [0, 720], "Midnight-Noon"],
  [timeRange, [540, 720], "9:00 am-Noon"],
  [timeRange, [540, 630], "9:00-10:30 am"],
  [timeRange, [600, 780], "10:00 am-1:00 pm"],
  [timeDelta, [0, 60], "1.00 hrs"],
  [timeDelta, [60, 30], "Invalid range"],
  [dayMask, [65], ["Mon", "Sun"]],
  [truncate, ["alpha beta gamma", 12], "alpha..."],
  [truncate, ["alpha beta gamma", 13], "alpha beta..."],
  [truncate, ["abcdef", 2], "..."],
  [resolveJsonPath, ["$.a.b[0]", { a: { b: [3] } }], 3],
  [asSeconds, [45], 45],
  [asSeconds, [125], "02:05"],
  [asSeconds, [3605], "1:00:05"],
  [asSeconds, [0], "0:00"],
  [padNumber, [7.6, 2], "08"],
  [slugify, ["  Ünïcode_Tëst!! "], "unicode-test"],
  [slugify, ["Café & Bar"], "cafe-and-bar"],
  [isUuid, ["/files/0f8fad5b-d9cb-469f-a165-70867728950e.png"], true],
  [isUuid, ["0F8FAD5B-D9CB-469F-A165-70867728950E"], false],
])("%o(%j) is %j", (rule, args, result) => {
  // `toEqual` compares by content and takes a hole in a list for undefined, so the move past the
  // end passes with either.
  expect(rule(...args)).toEqual(result);
});

test("stored text that is no JSON gives the fallback and two error lines", () => {
  // Emptied in place, so that lines logged earlier don't count below.
  Log.log.length = 0;
  expect(safeParse("{broken", [])).toEqual([]);
  // Only the first line is fixed word for word; the second needs just some text after its mark.
  expect(Log.log).toEqual(["(e) Error parsing {broken", expect.stringMatching(/^\(e\) .+/)]);
});
