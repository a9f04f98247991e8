import { type ReactNode, useEffect, useState } from "react";

/** Shows its children after `delay` ms. */
export default function DelayedRender({ delay, children }: { delay?: number; children?: ReactNode }) {
  const [isReady, setReady] = useState(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the wait begins once
  useEffect(() => {
    const timer = setTimeout(() => setReady(true), delay);
    return () => clearTimeout(timer);
  }, []);
  return isReady && children;
}
