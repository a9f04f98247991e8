/*
 * Takes one buyer with a saved card through a double tap, a lost answer, a declined charge and a
 * successful one. The cell is closed and opened again in between, to show that the lost charge is
 * remembered outside the component. Stripe and the PaymentsService calls are replaced, so nothing
 * leaves the test.
 */
import { fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import MarkupStripe from "./MarkupStripe";
import { PaymentsService } from "./PaymentsService";

const cell = {
  products: [{ label: "8 sessions", amount: "450" }],
  options: { stripeKey: "pk", currency: "usd" },
};
const product = "8 sessions $450.00";
/**
 * The payload is JSON inside a string, and the last four digits on the payment screen are read
 * from it.
 */
const customer = {
  id: "cus_1",
  result: true,
  message: null,
  payload: JSON.stringify({ data: [{ last4: "4242" }] }),
};

afterEach(() => localStorage.clear());

test("a card is charged once for two taps, and a lost answer is known until the buyer has looked", async () => {
  // Offers just the calls needed to set up a card element. No token is created, because the saved
  // card skips the form.
  vi.stubGlobal("Stripe", () => ({
    elements: () => ({ create: () => ({ mount: () => {}, on: () => {}, destroy: () => {} }) }),
  }));
  vi.spyOn(PaymentsService.prototype, "retrieveCustomer").mockResolvedValue(customer);
  const charge = vi
    .spyOn(PaymentsService.prototype, "confirmPurchase")
    .mockRejectedValueOnce(new Error("Lost"));
  const open = () =>
    renderWithTexts(
      <MemoryRouter>
        <MarkupStripe cell={cell} layout={{}} updateShared={() => {}} />
      </MemoryRouter>,
    );
  const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));

  const { unmount } = open();
  press(product);
  const purchase = await screen.findByRole("button", { name: "Purchase" });
  expect(screen.getByText(/4242/)).toBeTruthy();
  expect(screen.getByRole("heading").textContent).toBe("Your card will be charged $450.00");
  // Both clicks come before the first charge has settled, so only the flow's state can hold back
  // the second.
  fireEvent.click(purchase);
  fireEvent.click(purchase);
  await screen.findByText(/may have been charged/);
  expect(charge).toHaveBeenCalledOnce();
  // The amount is configured as the string "450" but sent as a number. With a saved card, tokenId
  // is the literal word "customerId" and the customer's id travels separately.
  expect(charge.mock.calls[0]![0]).toMatchObject({ amount: 450, tokenId: "customerId", customerId: "cus_1" });

  unmount();
  open();
  expect(screen.queryByRole("button", { name: product })).toBeNull();
  // OK ends the remembered charge, which brings the product list back.
  press("OK");
  press(product);
  await screen.findByRole("button", { name: "Purchase" });
  // Queued for the next two charges: the first is declined, and the second succeeds with the same
  // card.
  charge.mockResolvedValueOnce({ status: "declined" }).mockResolvedValueOnce({ status: "ok" });
  press("Purchase");
  await screen.findByText("Error making purchase");
  press("Purchase");
  await screen.findByText(/Thank you for your order/);
  expect(localStorage.length).toBe(0);
});
