/*
 * Checks that the notice names only payments of the current user that are approved but not
 * credited, and that it goes away when the purchase ends.
 */
import { screen } from "@testing-library/react";
import { act } from "react";
import { expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { PurchaseJournal } from "../../pages/cells/purchase/PurchaseJournal";
import UncreditedPurchases from "./UncreditedPurchases";

test("whoever signs out is told of their own payments that are not credited yet", () => {
  const journal = PurchaseJournal.Instance;
  const buy = (userId: string, label: string) => {
    AppContext.profile = { id: userId };
    return journal.begin({ productId: label, label, amount: 5 }, {});
  };
  const { id } = buy("ann", "Ten lessons");
  // Only this purchase gets as far as "approved"; the second one stays merely ordered and must not
  // be named.
  journal.hear("Ten lessons", "approved");
  buy("ann", "Only ordered");
  AppContext.profile = { id: "bob" };
  const { rerender } = renderWithTexts(<UncreditedPurchases />);
  expect(screen.queryByRole("alert")).toBeNull();
  AppContext.profile = { id: "ann" };
  // Setting the profile doesn't render anything by itself, so the notice has to be rendered again
  // to see the new user.
  rerender(<UncreditedPurchases />);
  expect(screen.getByRole("alert").textContent).toContain("paid for Ten lessons, but");
  // No rerender here: the change in the journal alone has to reach the component.
  act(() => journal.end(id));
  expect(screen.queryByRole("alert")).toBeNull();
});
