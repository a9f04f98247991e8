/*
 * Takes the store cell through an order that stays open, with a hand-made store object in place of
 * the Cordova plugin. It checks that an unrelated store error does not end the waiting, and that
 * ordering again after ten minutes first brings a warning. The last counts show that Cancel orders
 * nothing and that only the confirmed repeat does.
 */
import { fireEvent, screen } from "@testing-library/react";
import { act, Suspense } from "react";
import { MemoryRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";

const cell = {
  products: [{ id: "topup", type: "consumable", label: "Top up", amount: 4 }, { id: "free" }],
  options: { account: "calls", tracker: "5457501a-3bd1-2449-945e-a30f1c0ffee0" },
};

afterEach(() => localStorage.clear());

test("while an order waits, no other error ends it, and a second one is asked about first", async () => {
  const order = vi.fn();
  let fail = (_failure: object) => {};
  const events = {
    updated(tell: () => void) {
      // Calls back at once, as if the products had already arrived, and returns the same object so
      // that calls can be chained.
      tell();
      return events;
    },
    approved: () => events,
    cancelled: () => events,
  };
  vi.stubGlobal("cordova", {});
  vi.stubGlobal("store", {
    register() {},
    ready() {},
    refresh() {},
    when: () => events,
    get: () => ({ title: "Top up", price: "€4.99" }),
    // Keeps the handler the code registers, so the test can raise a store error at a moment of its
    // choice.
    error: (tell: typeof fail) => {
      fail = tell;
    },
    order,
  });
  vi.spyOn(console, "error").mockImplementation(() => {});
  // Imported here and not at the top, so the stubbed globals exist before these modules run.
  const [{ default: MarkupPurchase }, { PurchaseJournal }] = await Promise.all([
    import("./MarkupPurchase"),
    import("./PurchaseJournal"),
  ]);
  await act(async () => {
    renderWithTexts(
      <MemoryRouter>
        <Suspense>
          <MarkupPurchase cell={cell} layout={{}} updateShared={() => {}} />
        </Suspense>
      </MemoryRouter>,
    );
    document.dispatchEvent(new Event("deviceready"));
  });
  const press = async (name: string) => fireEvent.click(await screen.findByRole("button", { name }));
  await press("Top up €4.99");
  await press("Purchase");
  act(() => fail({ message: "Failed to load products" }));
  expect(screen.getByText("Making purchase...")).toBeTruthy();
  expect(screen.getByRole("button").hasAttribute("disabled")).toBe(true);

  // The argument is worked out before the mocked value applies, so it is the real time plus ten
  // minutes. From here on the clock stands still.
  vi.spyOn(Date, "now").mockReturnValue(Date.now() + 10 * 60_000);
  act(() => PurchaseJournal.Instance.refresh());
  await press("Top up €4.99");
  expect(screen.getByRole("alert").textContent).toContain("you may pay twice");
  await press("Cancel");
  expect(order).toHaveBeenCalledOnce();
  await press("Top up €4.99");
  await press("Order again");
  expect(order).toHaveBeenCalledTimes(2);
});
