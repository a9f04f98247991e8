import { useRef, useState } from "react";

type Outcome<T> = { data?: T; error?: string };

/**
 * The text of a query for its `QueryBox`, and what the server answers when somebody presses "Query". Other than what a
 * screen loads, a query that was refused isn't asked again by itself. Only the latest run counts, and nothing is left
 * of it once the text has changed.
 */
export function useTestRun<T>(ask: (query: string) => Promise<T>) {
  const [query, setQuery] = useState("");
  const [outcome, setOutcome] = useState<Outcome<T>>({});
  const [isRunning, setRunning] = useState(false);
  const latest = useRef(0);

  async function runAgain(): Promise<void> {
    latest.current += 1;
    if (!query) return;
    const mine = latest.current;
    const finish = (next: Outcome<T>) => {
      if (mine !== latest.current) return;
      setOutcome((now) => ({ data: now.data, ...next }));
      setRunning(false);
    };
    setRunning(true);
    try {
      finish({ data: await ask(query) });
    } catch (failure) {
      finish({ error: (failure as Error).message });
    }
  }

  function run(): void {
    setOutcome({});
    void runAgain();
  }

  function change(text: string): void {
    setQuery(text);
    latest.current += 1;
    setOutcome({});
    setRunning(false);
  }

  return {
    ...outcome,
    isRunning,
    box: { query, change, run },
    /** What stands there stays until the next answer. */
    runAgain,
  };
}
