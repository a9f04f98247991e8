import { useEffect, useState } from "react";
import { debounce } from "../../core/support/timing/debounce";
import { VoipPhone } from "./VoipPhone";

const pause = 1000;
const shortestPriced = 8;

/** The price of a minute to a number. It is asked for once the number has stood for a moment, and goes with the number. */
export function useVoipPrice(number: string): number | undefined {
  const [prices, setPrices] = useState<ReadonlyMap<string, number | null | undefined>>(new Map());
  const [check] = useState(() => {
    let priced: string | undefined;
    return debounce((asked: string) => {
      // Whoever corrects a number that had a price gets that of a short one, too.
      if (priced ? asked === priced : asked.length < shortestPriced) return;
      priced = undefined;
      VoipPhone.Instance.getPrice(
        asked,
        ({ data }) => {
          const { result, price } = data?.retrieveVoipPrice ?? {};
          if (!result) return;
          priced = asked;
          setPrices((known) => new Map(known).set(asked, price));
        },
        (failure) => console.log("price error", failure),
      );
    }, pause);
  });
  useEffect(() => {
    check(number);
    return () => check.cancel();
  }, [number, check]);
  return prices.get(number) ?? undefined;
}
