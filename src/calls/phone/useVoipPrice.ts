import { useEffect, useState } from "react";
import { debounce } from "../../core/support/timing/debounce";
import { VoipPhone } from "./VoipPhone";

const pause = 1000;
const shortestPriced = 8;

/** The price of a minute to a number. It is asked for once the number has stood for a moment, and goes with the number. */
export function useVoipPrice(number: string): number | undefined {
  const [found, setFound] = useState<{ number: string; price?: number | null }>();
  const [ask] = useState(() =>
    debounce((asked: string) => {
      VoipPhone.Instance.getPrice(
        asked,
        ({ data }) => {
          const { result, price } = data?.retrieveVoipPrice ?? {};
          if (result) setFound({ number: asked, price });
        },
        (failure) => console.log("price error", failure),
      );
    }, pause),
  );
  useEffect(() => {
    if (number.length >= shortestPriced) ask(number);
    return () => ask.cancel();
  }, [number, ask]);
  return found?.number === number ? (found.price ?? undefined) : undefined;
}
