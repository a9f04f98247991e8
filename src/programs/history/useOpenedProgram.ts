import { useState } from "react";
import { createSearchParams, useSearchParams } from "react-router";
import { dayjs } from "../../core/support/dates/dates";
import { useLeaveTo } from "../../ui/layout/useLeaveTo";
import { useMoveOnce } from "../../ui/layout/useMoveOnce";

/** A program, its tab, and a day of it as "YYYY-MM-DD". */
type Place = { program?: string; tab?: string; day?: string };

export type OpenedProgram = Place & {
  open: (program: string) => void;
  showTab: (tab: string) => void;
  openDay: (day: string) => void;
  /** Closes the day, or where none is open the program. */
  close: () => void;
};

/**
 * What is open of somebody's programs. On a screen of their own it stands in the address: "Back" closes the day and
 * then the program, and whoever was led on from there comes back to it.
 */
export function useOpenedProgram(isInDialog = false): OpenedProgram {
  const [held, hold] = useState<Place>({});
  const [address, setAddress] = useSearchParams();
  const moveOnce = useMoveOnce();
  const place: Place = isInDialog ? held : Object.fromEntries(address);
  const { day: given, ...around } = place;
  // Addresses are typed, too.
  const day = dayjs(given).isValid() ? given : undefined;
  const up = day ? around : {};
  const leave = useLeaveTo(`?${createSearchParams(up)}`);

  const goOn = (to: Place) => {
    if (isInDialog) hold(to);
    else moveOnce(() => setAddress(to));
  };
  return {
    ...around,
    day,
    open: (program) => goOn({ program }),
    openDay: (date) => goOn({ ...place, day: date }),
    showTab(tab) {
      if (isInDialog) hold({ ...around, tab });
      else setAddress({ ...around, tab }, { replace: true });
    },
    close: () => (isInDialog ? hold(up) : leave()),
  };
}
