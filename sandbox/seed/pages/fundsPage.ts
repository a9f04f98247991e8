import { half, page, type TrackerIds } from "./pageParts";

/** Where calls are paid in advance: by card, or through the phone's store. No money moves. */
export function fundsPage(trackers: TrackerIds, home: string) {
  const options = {
    currency: "eur",
    account: "calls",
    billing: "prepaid",
    tracker: trackers.get("mood"),
    complete: { target: "page", title: "My page", name: "home", id: home },
  };
  return page("Top up", [
    [
      {
        tile: "stripe",
        title: "By card",
        display: half,
        products: [
          { label: "20 calls", amount: 10 },
          { label: "60 calls", amount: 25 },
        ],
        options: { ...options, stripeKey: "pk_demo" },
      },
      {
        tile: "purchase",
        title: "Through the store",
        display: half,
        products: [
          {
            id: "account.topup",
            type: "consumable",
            label: "Top up €4",
            description: "For about half an hour of calls",
            amount: 4,
          },
        ],
        options,
      },
      { tile: "callerid", title: "Your number", display: half },
    ],
  ]);
}
