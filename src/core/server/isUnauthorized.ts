/** Whether a request failed because the server no longer knows the session that it carried. */
export function isUnauthorized(failure: unknown): boolean {
  return (failure as { statusCode?: number } | undefined)?.statusCode === 401;
}
