import { expect, test } from "vitest";
import { AuthService } from "../../../core/server/AuthService";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { Platform } from "../../../core/support/platform/Platform";
import { chargeCard } from "./chargeCard";
import { PurchaseJournal } from "./PurchaseJournal";

const failed = { message: "The database is down" };

test.each([
  { answer: { data: { doStripePurchase: { status: "ok" } } }, outcome: "charged", open: 0 },
  { answer: { data: { doStripePurchase: { status: "failed" } } }, outcome: "refused", open: 0 },
  { answer: { data: { doStripePurchase: null }, errors: [failed] }, outcome: "unknown", open: 1 },
  { answer: { data: { doStripePurchase: { status: null } } }, outcome: "unknown", open: 1 },
])("a charge is sent once, and $answer means $outcome", async ({ answer, outcome, open }) => {
  Platform.initialize("mobile");
  localStorage.clear();
  PurchaseJournal.Instance.refresh();
  AuthService.Instance.saveToken("secret", "ann@example.com", "token-1");
  const platform = fakePlatform({
    doStripePurchase: () => Response.json(answer),
    checkSession: () => Response.json({ errors: [failed] }),
    "POST /session": () => Response.json({}, { headers: { "Set-Authorization": "session" } }),
  });
  const card = { tokenId: "token", customerId: "customer", last4: "4242" };
  expect(await chargeCard({ amount: 10 }, {}, card)).toBe(outcome);
  expect(platform.named("doStripePurchase")).toHaveLength(1);
  expect(PurchaseJournal.Instance.state).toHaveLength(open);
});
