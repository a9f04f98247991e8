import { expect, test } from "vitest";
import { fileAddress } from "./attachmentAddress";

test.each([
  ["https://files.test/a b/План.pdf", "https://files.test/a%20b/%D0%9F%D0%BB%D0%B0%D0%BD.pdf"],
  ["https://files.test/a%20b.pdf", "https://files.test/a%20b.pdf"],
  ["https://files.test/run?.jpg", "https://files.test/run%3F.jpg"],
  ["https://files.test/run.jpg?signed=a%2Fb", "https://files.test/run.jpg?signed=a%2Fb"],
  ["blob:https://app.test/1-2", "blob:https://app.test/1-2"],
])("the file at %s is read from %s", (url, address) => {
  expect(fileAddress(url)).toBe(address);
});
