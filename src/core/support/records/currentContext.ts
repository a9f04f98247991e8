/**
 * Who is signed in, and in which org. `AppContext` keeps it; storage keys, channel ids and notices, which lie
 * below `AppContext`, read it here at each call.
 */
export const currentContext: { orgId?: string; userId?: string } = {};
