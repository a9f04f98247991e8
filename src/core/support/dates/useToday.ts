import { useEffect, useState } from "react";

const oneMinute = 60_000;

/** The current day, also on a screen that stays open past midnight. The same object as long as the day is. */
export function useToday(): Date {
  const [today, setToday] = useState(() => new Date());
  useEffect(() => {
    const follow = () => {
      const now = new Date();
      setToday((known) => (known.toDateString() === now.toDateString() ? known : now));
    };
    const timer = setInterval(follow, oneMinute);
    // Whoever opens a sleeping client in the morning shouldn't see yesterday for a minute.
    document.addEventListener("visibilitychange", follow);
    return () => {
      clearInterval(timer);
      document.removeEventListener("visibilitychange", follow);
    };
  }, []);
  return today;
}
