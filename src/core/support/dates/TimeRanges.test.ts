import { expect, test } from "vitest";
import { TimeRanges } from "./TimeRanges";

test.each<[keyof typeof TimeRanges, unknown[], unknown]>([
  ["range", ["8-12.5"], "8:00-12:30pm"],
  ["range", ["1-16"], "1:00am-4:00pm"],
  ["range", ["9", "from"], "from 9:00am"],
  ["range", ["1-2-3"], undefined],
  ["rangeToStartLen", ["17", "end"], [17, 7]],
  ["rangeToStartLen", ["6", "start"], [0, 6]],
  ["rangeToStartLen", ["23.5-0.25"], [23.5, 0.75]],
  ["rangeToNumber", ["8-12.5"], 4.5],
  ["rangeToNumber", ["22-6"], 8],
  ["delta", ["8-10", "9-12"], [1, 1]],
  ["decimalToTimeArray", [8.5], ["08", "30"]],
  ["timeToDecimal", ["8:45"], 8.75],
  ["timeExpressionParse", ["1:08:00-5:17:30"], { startDay: 1, endDay: 5, startTime: 8, endTime: 17.5 }],
  ["timeExpressionParse", ["1:08-5:17"], undefined],
])("%s(%j) is %j", (operation, args, result) => {
  expect((TimeRanges[operation] as (...args: unknown[]) => unknown)(...args)).toEqual(result);
});
