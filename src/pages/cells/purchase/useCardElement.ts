import type { Stripe, StripeCardElement } from "@stripe/stripe-js";
import { useEffect, useRef, useState } from "react";
import { DomUtils } from "../../../core/support/platform/DomUtils";
import { settings } from "../../../core/support/platform/settings";
import { useLatest } from "../../../core/support/state/useLatest";

const style = { base: { fontSize: "18px", lineHeight: "24px", fontFamily: "PTSans" } };

type CardForm = { stripe: Stripe; card: StripeCardElement };

/** Loads the payment service's script and puts its card form into `place`. Card numbers stay in there. */
export function useCardElement(key: string) {
  const place = useRef<HTMLDivElement>(null);
  const [form, setForm] = useState<CardForm>();
  const [isValid, setValid] = useState(true);
  const { data: isLoaded, error, retry } = useLatest(() => loadCardScript(), []);

  useEffect(() => {
    if (!isLoaded || !place.current) return;
    const stripe = window.Stripe!(key);
    const card = stripe.elements().create("card", { style, hidePostalCode: true });
    card.mount(place.current);
    card.on("change", (change) => setValid(!change.error));
    setForm({ stripe, card });
    return () => card.destroy();
  }, [isLoaded, key]);

  return { place, form, isValid, error, retry };
}

async function loadCardScript(): Promise<true> {
  await DomUtils.loadScript(settings.CARD_SCRIPT);
  if (!window.Stripe) throw new Error("The payment service's script is not there");
  return true;
}
