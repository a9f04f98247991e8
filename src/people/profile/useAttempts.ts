import { useState } from "react";

/** For loaders that read once: with `attempt` as their key, `retry` mounts them anew. */
export function useAttempts() {
  const [attempt, setAttempt] = useState(0);
  const [failed, setFailed] = useState<number>();
  return {
    attempt,
    hasFailed: failed === attempt,
    fail: () => setFailed(attempt),
    retry: () => setAttempt(attempt + 1),
  };
}
