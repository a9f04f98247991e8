import { cellKind } from "../CellKind";

const part = { span: 6 };
const account = { account: "calls", billing: "top-up", currency: "usd" };
const tracker = "5457501a-3bd1-2449-945e-a30f1c0ffee0";

const credited = {
  products: "a list of records",
  "options.tracker": "the id of a tracker",
  "options.account": "a text",
  "options.currency": "a text",
  "options.billing": "a text",
} as const;
/** No money is asked for that the server couldn't credit. */
const needs = ["products", "options.tracker", "options.account"];

/** Cells that sell, and that set up what members pay for. */
export const purchaseKinds = {
  stripe: cellKind({
    load: () => import("./MarkupStripe"),
    shapes: {
      ...credited,
      "options.currency": "a currency, such as “usd”",
      "options.stripeKey": "a text",
    },
    needs: [...needs, "options.currency", "options.stripeKey"],
    sells: "a list of records, each with an amount above 0",
    samples: [
      {
        title: "Add funds",
        products: [
          { label: "$10", amount: 10 },
          { label: "$25", amount: 25 },
        ],
        options: { ...account, tracker, stripeKey: "pk_sample" },
        display: part,
      },
    ],
  }),
  purchase: cellKind({
    load: () => import("./MarkupPurchase"),
    shapes: { ...credited, "options.welcome": "a text" },
    needs,
    sells: "a list of records, each with an id and an amount above 0",
    samples: [
      {
        title: "Top up",
        products: [{ id: "topup", type: "consumable", label: "Top up $4", amount: 4 }],
        options: { ...account, tracker, welcome: "Calls are paid from your account." },
        display: part,
      },
    ],
  }),
  callerid: cellKind({
    load: () => import("./MarkupCallerId"),
    samples: [{ title: "Caller id", display: part }],
  }),
  catalog: cellKind({
    load: () => import("./MarkupCatalog"),
    shapes: { products: "a list of records" },
    needs: ["products"],
    samples: [
      {
        title: "What we offer",
        products: [{ title: "Coaching", description: "Half an hour a week" }, { title: "Meal plans" }],
        display: part,
      },
    ],
  }),
};
