import { useEffect, useRef, useState } from "react";
import { debounce } from "../../core/support/timing/debounce";
import { VoipPhone } from "./VoipPhone";

const pause = 1000;
const shortestPriced = 8;

/** The price of a minute. `schedule` looks for it once the number has stood for a moment. */
export function useVoipPrice(start?: string): { price?: number; schedule: (number: string) => void } {
  const [price, setPrice] = useState<number>();
  const [prices] = useState(() => {
    let priced: string | undefined;
    let asked: string | undefined;
    const request = (number: string) => {
      asked = number;
      VoipPhone.Instance.getPrice(
        number,
        ({ data }) => {
          const found = data?.retrieveVoipPrice;
          // Only the latest number counts.
          if (number !== asked || !found?.result) return;
          priced = number;
          setPrice(found.price ?? undefined);
        },
        (failure) => console.log("price error", failure),
      );
    };
    const check = (number: string) => {
      if (priced === undefined) {
        if (number.length >= shortestPriced) request(number);
      } else if (number !== priced) {
        priced = undefined;
        setPrice(undefined);
        request(number);
      }
    };
    return { check, schedule: debounce(check, pause) };
  });
  const first = useRef(start);
  useEffect(() => {
    if (first.current) prices.check(first.current);
    return () => prices.schedule.cancel();
  }, [prices]);
  return { price, schedule: prices.schedule };
}
