import { Alert, type AlertColor } from "@mui/material";
import { FormattedMessage, type MessageDescriptor } from "react-intl";
import type { Purchase } from "./PurchaseJournal";
import PurchaseUnderWay from "./PurchaseUnderWay";
import { type PurchaseState, stateOf } from "./purchaseSteps";
import { purchaseComplete, purchaseFailed, purchaseRefused, purchaseSilent } from "./purchaseTexts";

type News = { severity: AlertColor; text: MessageDescriptor };

const news: Partial<Record<PurchaseState, News>> = {
  credited: { severity: "success", text: purchaseComplete },
  refused: { severity: "warning", text: purchaseRefused },
  left: { severity: "warning", text: purchaseRefused },
  silent: { severity: "info", text: purchaseSilent },
  failed: { severity: "error", text: purchaseFailed },
};

/** Tells a buyer where their purchase in the phone's store stands. */
export default function StorePurchaseNews({ purchase }: { purchase: Purchase }) {
  const state = stateOf(purchase);
  const known = news[state];
  if (!known) return <PurchaseUnderWay isPaid={state === "paid"} />;
  return (
    <Alert severity={known.severity}>
      <FormattedMessage {...known.text} values={{ label: purchase.label }} />
    </Alert>
  );
}
