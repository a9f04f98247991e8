/** A controller of one's own that also ends when the signal does. */
export function abortWith(signal: AbortSignal): AbortController {
  const own = new AbortController();
  const follow = () => own.abort(signal.reason);
  if (signal.aborted) follow();
  else signal.addEventListener("abort", follow, { signal: own.signal });
  return own;
}
