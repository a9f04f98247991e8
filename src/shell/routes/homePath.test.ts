import { expect, test } from "vitest";
import type { OrgSessionData } from "../../core/server/orgSessionDocument";
import { SessionService } from "../../core/server/SessionService";
import { signedInShell } from "../root/signedInShell";
import { homePath } from "./homePath";

test.each([
  { start: { target: "page", options: { id: "L1" } }, leadsTo: /\/page\/~\/L1$/ },
  { start: { target: "page" }, leadsTo: /\/inbox\// },
  { start: { target: "dashboard" }, leadsTo: /\/inbox\// },
])("$start leads members to a page that is there", ({ start, leadsTo }) => {
  signedInShell("web");
  const menu = { primary: [{ target: "inbox" }], options: { start } };
  SessionService.Instance.processData({
    org: [{ id: "O", name: "Org" }],
    menu: [{ document: JSON.stringify(menu) }],
  } as unknown as OrgSessionData);
  expect(homePath()).toMatch(leadsTo);
});
