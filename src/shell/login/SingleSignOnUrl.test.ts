/*
 * Checks which of the provider's addresses count as an answer, and how their values are decoded.
 */
import { expect, test } from "vitest";
import { SingleSignOnUrl } from "./SingleSignOnUrl";

// The second address splits "code=12%3D=" at its first equals sign only, so "12%3D=" is decoded to
// "12==". The last two give nothing: one lacks the e-mail address, the other isn't the final page.
test.each([
  ["https://x.test/finalize?code=12&email=a%2Bb%40c.test", { code: "12", email: "a+b@c.test" }],
  ["https://x.test/finalize?email=a@c.test&code=12%3D=", { code: "12==", email: "a@c.test" }],
  ["https://x.test/finalize?code=12", undefined],
  ["https://x.test/login?code=12&email=a@c.test", undefined],
])("the provider's page %s", (address, answer) => {
  expect(SingleSignOnUrl.readAnswer(address)).toEqual(answer);
});
