import { useRef, useState } from "react";

type Outcome<T> = { data?: T; error?: string };

/**
 * The text of a query for its `QueryBox`, and what the server answers when somebody presses "Query". Other than what a
 * screen loads, a query that was refused isn't asked again by itself. Only the latest run counts. Some take minutes:
 * what they answer stays while the next text is typed.
 */
export function useTestRun<T>(ask: (query: string) => Promise<T>) {
  const [query, setQuery] = useState("");
  const [outcome, setOutcome] = useState<Outcome<T>>({});
  const [isRunning, setRunning] = useState(false);
  const latest = useRef(0);
  const asked = useRef("");

  async function runAgain(): Promise<void> {
    latest.current += 1;
    const mine = latest.current;
    const finish = (next: Outcome<T>) => {
      if (mine !== latest.current) return;
      setOutcome((now) => ({ data: now.data, ...next }));
      setRunning(false);
    };
    setRunning(true);
    try {
      finish({ data: await ask(asked.current) });
    } catch (failure) {
      finish({ error: (failure as Error).message });
    }
  }

  function run(): void {
    if (!query) return;
    asked.current = query;
    setOutcome({});
    void runAgain();
  }

  return {
    ...outcome,
    isRunning,
    box: { query, change: setQuery, run },
    /** What stands there stays until the next answer. */
    runAgain,
  };
}
